using System.Text.Json.Nodes;

namespace Kestrune.Client.Economy;

/// <summary>The packages of the store, and how they are shown.</summary>
public class Cashier
{
    /// <summary>The side of the store page on which the packages stand, for instance beside an offer.</summary>
    public enum PositionLayout
    {
        Center = 0,
        Right = 1,
        Left = 2,
    }

    public string CashierVersion { get; init; } = "";

    /// <summary>The id of the layout in which the packages are shown; empty until the packages are known.</summary>
    public string Layout { get; set; } = "";

    public PositionLayout positionLayout { get; set; }

    /// <summary>The path of the store's own pictures below the root of the remote assets.</summary>
    public string Custom_bundle_path { get; init; } = "";

    public string Optimum_group { get; init; } = "";

    /// <summary>Metadata that goes back to the message service with a purchase.</summary>
    public string ImsMetadata { get; init; } = "";

    /// <summary>The values that are added to reports about the store.</summary>
    public JsonObject? TrackingData { get; init; }

    public bool TrackImpressions { get; init; }

    public bool TrackClicks { get; init; }

    public List<CashierItem> Cashier_packages { get; init; } = [];

    public override string ToString() =>
        $"Cashier Layout:{Layout} CashierVersion:{CashierVersion} packageCount:{Cashier_packages.Count}"
        + $" packages:{string.Join(';', Cashier_packages)}";
}
