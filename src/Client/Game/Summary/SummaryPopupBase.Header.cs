using System.Collections;

namespace Kestrune.Client.Game;

/// <summary>The header of the summary, which adds what the game brought to the balance, and then to the level.</summary>
public abstract partial class SummaryPopupBase
{
    private static long BalanceBefore => player.balance - game.gameBalance - game.diceQuestDeltaBalance;

    /// <summary>Shows in the header what the game brought, one thing after the other.</summary>
    protected abstract IEnumerator ShowBar();

    protected void ShowChallenge()
    {
        var (mission, challenge) = (Bg.C.missions.gameMissionId, Bg.C.missions.gameChallengeId);
        if (game.isPlayWithFriendGame || Bg.M.lobby.GetChallengeById(mission, challenge) == null)
            return;
        var header = _view.challengeHeader;
        header.onClaimClick = OnCloseClick;
        header.Node.Active = true;
    }

    /// <summary>Slides in the balance as it was before the game.</summary>
    protected IEnumerator SlideInHeader()
    {
        yield return Wait.RealSeconds(0.1);
        _view.gameHeaderView.SlideIn(BalanceBefore);
        yield return Wait.RealSeconds(0.1);
        ShowLevelBefore();
        _view.savedPiggy.ShowCoinsAnimation();
        yield return Wait.RealSeconds(0.3);
    }

    /// <summary>
    /// Shows the level as it was before the game. A level reached in this game is shown at once, with an empty bar, since it
    /// has been celebrated already.
    /// </summary>
    private void ShowLevelBefore()
    {
        var isNew = player.level > game.lastLevel;
        if (isNew)
            _view.gameHeaderView.xpProgressBarView.Gild();
        _view.gameHeaderView.xpProgressBarView.UpdateTexts(
            isNew ? player.level : game.lastLevel,
            isNew ? 0 : (float)game.lastXpProgressRatio
        );
    }

    protected void SendCoins() =>
        Bg.C.cometEffects.CreateCoinBurst(
            _view.coinIcon.WorldCenter,
            PrizeFlight.Coins(game.gameBalance) with
            {
                Layer = Node,
            },
            CountBalance
        );

    /// <summary>Counts the balance up or down by the coins that the game has brought or cost.</summary>
    protected void CountBalance()
    {
        if (isDisplayed)
            _view.gameHeaderView.balanceItemView.AddBalanceAnimated(game.gameBalance);
    }

    /// <summary>Lets a star fly to the player's level, whose bar then grows.</summary>
    protected IEnumerator SendXp()
    {
        ShowInvitation();
        if (game.gameXP <= 0)
            yield break;
        var level = _view.gameHeaderView.xpProgressBarView;
        Bg.C.cometEffects.controller.CreateTrail("xpStar", _view.xpIcon.WorldCenter, level.xpIconPos);
        yield return Wait.RealSeconds(0.8);
        level.AnimateProgress(-1, -1);
    }

    private static void ShowInvitation()
    {
        var friends = Bg.C.playWithFriends;
        if (!friends.userHasOpenInvitation && !friends.isAskedDuringGame)
            return;
        friends.userHasOpenInvitation = false;
        friends.ShowSlider(PlayWithFriendsSlider.State.IN_END_GAME_STATE);
    }
}
