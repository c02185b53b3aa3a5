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
        _racerImage.SetModel(Bg.M.player);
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

    /// <summary>The goods for taking part, as long as the player's balance doesn't show them; null for none.</summary>
    private QuillmarGoodsList? _consolation;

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

    protected override void OnModel()
    {
        base.OnModel();
        // The goods would otherwise be added to the next login's balances, which already contain them.
        Bg.C.onDisconnected += Count;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Bg.C.onDisconnected -= Count;
        Count();
    }

    private void Count()
    {
        if (TakeConsolation() is { } goods)
            services.UpdateGoods(goods);
    }

    private IEnumerator Leave()
    {
        if (TakeConsolation() is { } goods)
            yield return services.PayGoods(goodsContainer, goods);
        controller.ExitFeature();
    }

    private QuillmarGoodsList? TakeConsolation()
    {
        var goods = _consolation;
        _consolation = null;
        return goods;
    }
}
