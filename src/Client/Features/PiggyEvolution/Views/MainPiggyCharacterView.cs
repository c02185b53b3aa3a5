using System.Collections;

namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>The piggy itself. When it was paid for, it goes to the stage.</summary>
public sealed class MainPiggyCharacterView : LoungeModule<BgPiggyEvolutionController>, IPiggyBreaker
{
    private const double Swallow = 0.08;
    private const float WithHat = 0.78f,
        Down = 32;

    private const int Coins = 5;
    private const double Gap = 0.2;

    [FromView]
    private readonly Node _piggyImg = null!;

    [FromView]
    private readonly Label _levelTxt = null!;

    private Node? _piggy;
    private int _level;

    private Animator? Anim => _piggy?.Get<Animator>();

    public IEnumerator BreakAnimation()
    {
        var piggy = controller.GetPiggyTemplate(_level);
        // The next one is shown in its place.
        _level = 0;
        if (controller.GetSubView<PiggyStageView>() is { } stage)
            yield return stage.Break(piggy);
    }

    protected override void OnModel()
    {
        Listen(controller.onPlanChanged, UpdateView);
        Listen(controller.onPiggyFillChanged, TakeCoins);
        UpdateView();
    }

    /// <summary>It swells at each coin that drops into it.</summary>
    private void TakeCoins()
    {
        for (var i = 0; i < Coins; i++)
            _piggyImg.Tween().PunchScale(Swallow, Gap, swings: 1).After(i * Gap);
    }

    /// <summary>Another tier has another piggy, and so has the one after a broken one.</summary>
    private void UpdateView()
    {
        _levelTxt.Text = $"{controller.currentPiggyLevel}";
        if (_level == controller.currentPiggyLevel)
            return;
        _level = controller.currentPiggyLevel;
        _piggy?.Destroy();
        _piggy = controller.GetPiggyTemplate(_level)?.Create(_piggyImg);
        // All but the first wear something, and stand below what is said above them.
        _piggyImg.Scale = _level > 1 ? new(WithHat, WithHat) : new(1, 1);
        _piggyImg.Offset = new(0, _level > 1 ? Down : 0);
        Anim?.Play("Enter");
        services.PlaySound(PiggyEvolutionLounge.SOUND_PIGGY_ENTER);
    }
}
