package mirvela;

import android.content.Intent;
import android.graphics.Bitmap;
import android.graphics.BitmapFactory;
import android.util.Base64;
import androidx.core.content.pm.ShortcutInfoCompat;
import androidx.core.content.pm.ShortcutManagerCompat;
import androidx.core.graphics.drawable.IconCompat;
import com.getcapacitor.JSObject;
import com.getcapacitor.Plugin;
import com.getcapacitor.PluginCall;
import com.getcapacitor.PluginMethod;
import com.getcapacitor.annotation.CapacitorPlugin;
import java.util.ArrayList;
import java.util.List;
import org.json.JSONException;
import org.json.JSONObject;

/** Home-screen shortcuts with icons that take the launcher's shape, and with the app's actions in their intents. */
@CapacitorPlugin(name = "Shortcuts")
public class ShortcutsPlugin extends Plugin {

    @PluginMethod
    public void publish(PluginCall call) {
        try {
            List<ShortcutInfoCompat> shortcuts = new ArrayList<>();
            for (Object shortcut : call.getArray("shortcuts").toList()) shortcuts.add(create((JSONObject) shortcut));
            ShortcutManagerCompat.setDynamicShortcuts(getContext(), shortcuts);
            call.resolve();
        } catch (JSONException | IllegalArgumentException error) {
            call.reject("The shortcuts can't be published", error);
        }
    }

    /** Also gets the intent that launched the app. */
    @Override
    protected void handleOnNewIntent(Intent intent) {
        String action = intent.getStringExtra(name("action"));
        if (action != null) notifyListeners("tap", new JSObject().put("action", action), true);
    }

    private ShortcutInfoCompat create(JSONObject shortcut) throws JSONException {
        String label = shortcut.getString("label");
        Intent intent = new Intent(name("run"), null, getContext(), getActivity().getClass());
        ShortcutInfoCompat.Builder builder = new ShortcutInfoCompat.Builder(getContext(), shortcut.getString("id"))
            .setShortLabel(label)
            .setIntent(intent.putExtra(name("action"), shortcut.getString("action")));
        byte[] icon = Base64.decode(shortcut.getString("icon"), Base64.DEFAULT);
        Bitmap bitmap = BitmapFactory.decodeByteArray(icon, 0, icon.length);
        if (bitmap == null) return builder.build();
        boolean isAdaptive = shortcut.getBoolean("isAdaptive");
        return builder.setIcon(isAdaptive ? IconCompat.createWithAdaptiveBitmap(bitmap) : IconCompat.createWithBitmap(bitmap)).build();
    }

    private String name(String ending) {
        return getContext().getPackageName() + "." + ending;
    }
}
