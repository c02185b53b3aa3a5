using System.Globalization;

namespace Kestrune.Client.Core;

/// <summary>Prepares the runtime before anything of the client exists.</summary>
public class BgPreInit
{
    /// <summary>Numbers and dates are written and read in one way, whatever the machine's language.</summary>
    public void Execute()
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
    }
}
