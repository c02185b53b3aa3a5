using System.Collections;

namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>The piggy in the lounge, which breaks on a stage.</summary>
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
        // Reset, so that the next piggy is shown.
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

    /// <summary>Lets the piggy swell once for each coin that flies to it.</summary>
    private void TakeCoins()
    {
        for (var i = 0; i < Coins; i++)
            _piggyImg.Tween().PunchScale(Swallow, Gap, swings: 1).After(i * Gap);
    }

    /// <summary>Shows the piggy of the present tier.</summary>
    private void UpdateView()
    {
        _levelTxt.Text = $"{controller.currentPiggyLevel}";
        if (_level == controller.currentPiggyLevel)
            return;
        _level = controller.currentPiggyLevel;
        _piggy?.Destroy();
        _piggy = controller.GetPiggyTemplate(_level)?.Create(_piggyImg);
        // All but the first piggy wear something on their heads, and have to leave room for the text above them.
        _piggyImg.Scale = _level > 1 ? new(WithHat, WithHat) : new(1, 1);
        _piggyImg.Offset = new(0, _level > 1 ? Down : 0);
        Anim?.Play("Enter");
        services.PlaySound(PiggyEvolutionLounge.SOUND_PIGGY_ENTER);
    }
}
