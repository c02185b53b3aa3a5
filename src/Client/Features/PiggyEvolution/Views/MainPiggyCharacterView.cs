using System.Collections;

namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>The piggy itself. When it was paid for, the player breaks it with a click, or it bursts by itself.</summary>
public sealed class MainPiggyCharacterView : LoungeModule<BgPiggyEvolutionController>, IPiggyBreaker
{
    private const double MostPatience = 5;
    private const double Swallow = 0.08;
    private const double SwallowTime = 0.5;

    [FromView]
    private readonly Node _piggyImg = null!,
        _hammer = null!;

    /// <summary>Covers the whole lounge while it waits for the click.</summary>
    [FromView]
    private readonly Button _tapArea = null!;

    [FromView]
    private readonly Label _levelTxt = null!;

    private Node? _piggy;
    private int _level;

    private Animator? Anim => _piggy?.Get<Animator>();

    public IEnumerator BreakAnimation()
    {
        Anim?.Play("PreBreak");
        var isTapped = false;
        _tapArea.OnClick.Add(() => isTapped = true);
        _tapArea.Node.Active = _hammer.Active = true;
        var end = Scene.Clock.Time + MostPatience;
        yield return Wait.Until(() => isTapped || Scene.Clock.Time >= end);
        _tapArea.OnClick.RemoveAll();
        _tapArea.Node.Active = _hammer.Active = false;
        services.PlaySound(PiggyEvolutionLounge.SOUND_PIGGY_BLOOP);
        services.PlaySound(PiggyEvolutionLounge.SOUND_OPEN_PIGGY);
        _level = 0;
        if (Anim != null)
            yield return Anim.PlayOnce("Break");
    }

    protected override void OnModel()
    {
        Listen(controller.onPlanChanged, UpdateView);
        Listen(controller.onPiggyFillChanged, () => _piggyImg.Tween().PunchScale(Swallow, SwallowTime));
        UpdateView();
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
        Anim?.Play("Enter");
        services.PlaySound(PiggyEvolutionLounge.SOUND_PIGGY_ENTER);
    }
}
