/*
 * Stays hidden after OnModel until Show is called, which fills in the dice picture and the other
 * goods and plays the entrance. The claim button sends no request from here: Claim waits for its
 * animation to end and then leaves the feature.
 */
using System.Collections;

namespace Kestrune.Client.Features.Leagues;

/// <summary>Shows the season's prize, which the player has won and already owns.</summary>
public sealed class LeaguesSeasonRewardCollectView
    : LoungeModule<BaseLeaguesController>,
        ILeaguesSeasonRewardCollectView
{
    [FromView]
    private readonly Node _container = null!,
        _goodsContainer = null!;

    [FromView]
    private readonly RuntimeImage _diceImage = null!;

    [FromView]
    private readonly Button _claimButton = null!;

    public void Show()
    {
        _container.Active = true;
        _claimButton.Interactable = true;
        if (controller.leagueJackpot?.GetGood<GoodDice>() is { } dice)
            _diceImage.LoadDiceImage(dice.ID, (int)DiceTrophyView.ViewType.Trophy, true).DoneQuietly();
        services.PopulateGoods(_goodsContainer, controller.goodsBesideDice, eGoodsPrize.tier);
        services.PlaySound("champion");
        Node.Get<Animator>()!.Play("enter");
    }

    protected override void OnModel()
    {
        _container.Active = false;
        _claimButton.OnClick.Add(() =>
        {
            // A second click during the animation would start another Claim and so call
            // ExitFeature twice. Show enables the button again.
            _claimButton.Interactable = false;
            services.StartRoutine(Claim());
        });
    }

    private IEnumerator Claim()
    {
        yield return Node.Get<Animator>()!.PlayOnce("claim");
        controller.ExitFeature();
    }
}
