using System.Collections;

namespace Kestrune.Client.Features.Race;

/// <summary>Shows the player's place in a race that is over, with its medal and its prize.</summary>
public sealed class RaceEvolutionCollectionView : LoungeNotice<BaseRaceEvolutionController>, IRaceCollection
{
    [FromView]
    private readonly Picture _icon = null!;

    [FromView]
    private readonly Label _title = null!;

    [FromView]
    private readonly AvatarView _racerImage = null!;

    private static int User => BaseRaceEvolutionController.USER_INDEX;

    /// <summary>The name of the winners' race, to which the winner of a normal race is invited; empty for all others.</summary>
    protected override string nearer =>
        controller.GetRacerPosition(User) == 1 && !controller.isWinnerRace
            ? Bg.M.text.GetText("race winners title")
            : "";

    public void Show()
    {
        var position = controller.GetRacerPosition(User);
        _icon.Sprite = controller.GetFinalMedal(position);
        services.LocaliseText(_title, "race won", position);
        controller.loungeHost.SetUserAvatar(_racerImage);
        Show(RaceEvolutionLounge.SOUND_CONFETTI, controller.RacerGoods(User));
    }

    public IEnumerator CollectionRoutine(QuillmarGoodsList goods) => Pay(goods);

    protected override void OnClick()
    {
        services.PlaySound(RaceEvolutionLounge.SOUND_BUTTON);
        controller.CollectRaceReward();
    }
}

/// <summary>Shown when the player's place in a race has no prize: shows the place, and the goods for taking part.</summary>
public sealed class RaceEvolutionLosingScreenView : LoungeNotice<BaseRaceEvolutionController>, IRaceLosingScreenView
{
    [FromView]
    private readonly Label _title = null!;

    private QuillmarGoodsList _consolation = new();

    public void Show()
    {
        services.LocaliseText(
            _title,
            "race place",
            controller.GetRacerPosition(BaseRaceEvolutionController.USER_INDEX)
        );
        Show(RaceEvolutionLounge.SOUND_LOSE);
    }

    public void ShowConsolation(QuillmarGoodsList goods)
    {
        _consolation = goods;
        services.PopulateGoods(goodsContainer, goods, eGoodsPrize.tierCollection);
        goodsContainer.Tween().Scale(1, 0.26, Ease.OutBack, from: 0.6);
    }

    protected override void OnClick()
    {
        services.PlaySound(RaceEvolutionLounge.SOUND_BUTTON);
        services.StartRoutine(Leave());
    }

    private IEnumerator Leave()
    {
        yield return controller.Deliver(goodsContainer, _consolation);
        controller.ExitFeature();
    }
}
