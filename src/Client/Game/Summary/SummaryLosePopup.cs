using System.Collections;

namespace Kestrune.Client.Game;

/// <summary>The opponent has won.</summary>
public class SummaryLosePopup : SummaryPopupBase
{
    protected override string rematchBtnTextMapping => "summary lose rematch";

    protected override string newGameBtnTextMapping => "summary lose new game";

    protected override string acceptRematchBtnTextMapping => "summary lose accept";

    protected override bool IsWinner() => false;

    protected override string GetTitleSpriteKey() => "game_over";

    protected override string GetSound() => "LOSE";

    protected override void UpdateModel() => player.Loose();

    protected override void ShowTitle() => _view.imgTitle!.SetSprite(GetTitleSpriteKey());

    protected override void OfferRematch()
    {
        if (HasCoinsForGame)
            base.OfferRematch();
        else
            SearchInstead();
    }

    protected override void AcceptRematch()
    {
        if (HasCoinsForGame)
            base.AcceptRematch();
        else
            SearchInstead();
    }

    protected override IEnumerator ShowBar()
    {
        yield return Wait.RealSeconds(1.4);
        ShowChallenge();
        yield return SlideInHeader();
        CountBalance();
        yield return SendXp();
    }
}
