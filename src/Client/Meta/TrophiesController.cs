namespace Kestrune.Client.Meta;

/// <summary>Trophies; none is won.</summary>
public class TrophiesController
{
    /// <summary>Shows what the player has won; there is no place for it yet.</summary>
    public IPromise OpenTrophiesPopup(TrophiesTab tab, PopupDisplayMode displayMode) => Promise.Resolved();

    public void SetFavoredBoardId(int id) => Bg.C.comms.Send(BgMessages.Create<SetFavoredBoardCommand>(id));
}

/// <summary>The pages of the trophies.</summary>
public enum TrophiesTab
{
    Boards,
    Dice,
}
