package mirvela;

import android.content.ActivityNotFoundException;
import android.content.ClipData;
import android.content.Intent;
import android.net.Uri;
import androidx.core.content.FileProvider;
import com.getcapacitor.Plugin;
import com.getcapacitor.PluginCall;
import com.getcapacitor.PluginMethod;
import com.getcapacitor.annotation.CapacitorPlugin;
import java.io.File;

/** Starts other apps with intents that Capacitor's launcher can't make: it names no package and hands over no file. */
@CapacitorPlugin(name = "OtherApps")
public class OtherAppsPlugin extends Plugin {

    @PluginMethod
    public void open(PluginCall call) {
        Intent intent = new Intent(Intent.ACTION_VIEW, Uri.parse(call.getString("address", "")));
        // Without a package any app may take the address.
        start(intent.setPackage(call.getString("packageName")), call);
    }

    @PluginMethod
    public void addToStory(PluginCall call) {
        Uri background = lend(call.getString("background", ""));
        Uri sticker = lend(call.getString("sticker", ""));
        Intent intent = new Intent("com.instagram.share.ADD_TO_STORY")
            .setPackage("com.instagram.android")
            .setDataAndType(background, getContext().getContentResolver().getType(background))
            .putExtra("source_application", call.getString("appId"))
            .putExtra("interactive_asset_uri", sticker)
            .addFlags(Intent.FLAG_GRANT_READ_URI_PERMISSION);
        // The leave to read reaches an intent's data and its clip, not its extras.
        intent.setClipData(ClipData.newRawUri("", sticker));
        start(intent, call);
    }

    private Uri lend(String fileAddress) {
        File file = new File(Uri.parse(fileAddress).getPath());
        return FileProvider.getUriForFile(getContext(), getContext().getPackageName() + ".fileprovider", file);
    }

    private void start(Intent intent, PluginCall call) {
        try {
            getActivity().startActivity(intent.addFlags(Intent.FLAG_ACTIVITY_NEW_TASK));
            call.resolve();
        } catch (ActivityNotFoundException | SecurityException error) {
            call.reject("No app takes it", error);
        }
    }
}
