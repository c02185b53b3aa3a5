using System.Globalization;
using System.Runtime.CompilerServices;

namespace Kestrune;

/// <summary>Lets the tests read English texts and write numbers with a point, whatever the machine's language is.</summary>
internal static class SameEverywhere
{
    [ModuleInitializer]
    internal static void Speak()
    {
        CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture = CultureInfo.InvariantCulture;
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.InvariantCulture;
    }
}
