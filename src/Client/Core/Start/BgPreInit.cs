using System.Globalization;

namespace Kestrune.Client.Core;

/// <summary>Prepares the runtime before the client's models, views and controllers are created.</summary>
public class BgPreInit
{
    public void Execute()
    {
        // Numbers and dates are written and read in the same way, whatever the machine's language.
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        Scene.Current.Single<Window>()?.TargetFrameRate = Bg.initParams.app.targetFrameRate;
    }
}
