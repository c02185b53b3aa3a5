namespace Kestrune.Client.Lobby;

/// <summary>Remembers on this device which tooltips the player has seen.</summary>
public static class TooltipIdExtensions
{
    public static bool GetWasShown(this TooltipId id) => Bg.M.localData.LoadBool(KeyOf(id), false);

    public static void SetWasShown(this TooltipId id, bool wasShown) => Bg.M.localData.SaveBool(KeyOf(id), wasShown);

    /// <summary>The key under which a tooltip is remembered. The cube's rule has one more, since it differs in matches for points.</summary>
    private static string KeyOf(TooltipId id) =>
        id == TooltipId.DOUBLING_TOOLTIP && Bg.M.gameCollection.tableType.IsTournament() ? $"{id} points" : $"{id}";
}
