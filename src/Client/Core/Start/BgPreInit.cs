using System.Globalization;

namespace Kestrune.Client.Core;

/// <summary>Prepares the runtime before the client's models, views and controllers are created.</summary>
public class BgPreInit
{
    /// <summary>The code for a culture without a country.</summary>
    private const string NoCountry = "IV";

    /// <summary>The country for which this machine is set up, as two letters; null if none is set.</summary>
    public string? country { get; private set; }

    public void Execute()
    {
        // Once the culture has changed, the system can't tell the country any more.
        var region = RegionInfo.CurrentRegion.TwoLetterISORegionName;
        country = region.Length == 2 && region.All(char.IsAsciiLetter) && region != NoCountry ? region : null;
        // Numbers and dates are written and read in the same way, whatever the machine's language.
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        Scene.Current.Single<Window>()?.TargetFrameRate = Bg.initParams.app.targetFrameRate;
    }
}
