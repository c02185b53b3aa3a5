namespace Kestrune.Client.Game;

/// <summary>The end of a game. Whoever waits for the next message of the server may go on once it is shown.</summary>
public abstract class SummaryPopupBase : BgPopupBase
{
    protected SummaryPopupBase()
    {
        popupGroup = BgPopupGroup.Game;
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    /// <summary>What the player wants next.</summary>
    public enum PostGameAction
    {
        Close = 0,
        ClaimQuest = 1,
        BuyCoins = 2,
        Challenges = 3,
        Piggy = 4,
        PiggyEvolution = 5,
        RaceEvolution = 6,
        GemsInsufficient = 7,
    }

    /// <summary>Another game against the same opponent follows, so the lobby isn't shown.</summary>
    public bool rematchGame { get; private set; }

    public static SummaryPopupBase Create(bool win, QuestModel? diceQuest, Node? parent = null) =>
        win
            ? Bg.assets.templates.summaryWin.Instantiate<SummaryWinPopup>(parent)
            : Bg.assets.templates.summaryLose.Instantiate<SummaryLosePopup>(parent);

    public void SetRematchGame(bool value) => rematchGame = value;

    public void HideRematchButton() { }

    public void ShowAcceptRematchButtons() { }

    public void ShowBuble(string key) { }

    protected override void OnAdded()
    {
        base.OnAdded();
        Bg.C.commander.Unlock();
    }

    protected override void OnLeft()
    {
        base.OnLeft();
        if (!rematchGame && Bg.V.HasGame())
            Bg.V.ShowLobby(new PostGameData());
    }

    public sealed class PostGameData
    {
        public HashSet<PostGameAction> exitActions { get; } = [];
    }
}

/// <summary>The player has won.</summary>
public class SummaryWinPopup : SummaryPopupBase { }

/// <summary>The player has lost.</summary>
public class SummaryLosePopup : SummaryPopupBase { }
