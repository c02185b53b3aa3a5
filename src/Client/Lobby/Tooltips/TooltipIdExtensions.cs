namespace Kestrune.Client.Lobby;

/// <summary>Remembers on this device which tooltips the player has seen.</summary>
public static class TooltipIdExtensions
{
    public static bool GetWasShown(this TooltipId id) => Bg.M.localData.LoadBool(id.ToString(), false);

    public static void SetWasShown(this TooltipId id, bool wasShown) =>
        Bg.M.localData.SaveBool(id.ToString(), wasShown);
}
