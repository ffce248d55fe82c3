interface Member {
  userId: number;
}

declare module "../../app/api/endpoints" {
  interface Endpoints {
    send_friend_request: Put<"v1", Member>;
    remove_friend: Put<"v1", Member>;
    block_user: Put<"v1", Member>;
    unblock_user: Put<"v1", Member>;
    report_user: Put<"v1", { message: string }, unknown, { query: Member }>;
  }
}

export {};
