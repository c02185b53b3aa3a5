using System.Collections;

namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>The stage on which a piggy breaks. It stays until the player can go on in the lounge.</summary>
public sealed class PiggyStageView : LoungeModule<BgPiggyEvolutionController>
{
    private const double LongestWait = 5;
    private const double BlowTime = 0.12;
    private const double FlyTime = 1.2;

    [FromView]
    private readonly Node _theatre = null!,
        _piggyPlace = null!,
        _hammer = null!,
        _swing = null!,
        _light = null!,
        _shine = null!,
        _heap = null!,
        _tap = null!,
        _shower = null!;

    [FromView]
    private readonly PiggyPieces _pieces = null!;

    /// <summary>Catches a click anywhere while the piggy waits to be broken.</summary>
    [FromView]
    private readonly Button _tapArea = null!;

    private Animator Anim => Node.Get<Animator>()!;

    /// <summary>Shows the piggy, and breaks it when the player clicks or a few seconds have passed.</summary>
    public IEnumerator Break(Template? piggy)
    {
        _piggyPlace.DestroyChildren();
        var body = piggy?.Create(_piggyPlace);
        Set(isBroken: false);
        _theatre.Active = true;
        yield return Anim.PlayOnce("open");
        body?.Get<Animator>()?.Play("PreBreak");
        Anim.Play("wait");
        var isTapped = false;
        _tapArea.OnClick.Add(() => isTapped = true);
        _tapArea.Node.Active = true;
        yield return Wait.Until(() => isTapped, LongestWait);
        _tapArea.OnClick.RemoveAll();
        _tapArea.Node.Active = false;
        services.PlaySound(PiggyEvolutionLounge.SOUND_PIGGY_BLOOP);
        Anim.Play("blow");
        yield return Wait.Seconds(BlowTime);
        services.PlaySound(PiggyEvolutionLounge.SOUND_OPEN_PIGGY);
        Set(isBroken: true);
        _pieces.Sprite = Bg.assets.content.Sprite("piggy-bank");
        _pieces.Node.Tween().Number(0, 1, FlyTime, share => _pieces.Flown = (float)share, Ease.Linear);
        _shower.Find<Emitter>()!.Play();
    }

    protected override void OnModel()
    {
        Listen(controller.onPlanChanged, Open);
        // If the request for the next piggy fails, no plan comes, and the stage would stay.
        Listen(
            controller.onInteractableChange,
            isFree =>
            {
                if (isFree)
                    Open();
            }
        );
    }

    private void Set(bool isBroken)
    {
        _piggyPlace.Active = _hammer.Active = _swing.Active = _tap.Active = !isBroken;
        _light.Active = _shine.Active = _heap.Active = isBroken;
    }

    /// <summary>Closes the stage, if it is shown, so that the player sees the lounge again.</summary>
    private void Open()
    {
        if (_theatre.Active)
            Run(Leave());
    }

    private IEnumerator Leave()
    {
        yield return Anim.PlayOnce("close");
        _theatre.Active = false;
    }
}
