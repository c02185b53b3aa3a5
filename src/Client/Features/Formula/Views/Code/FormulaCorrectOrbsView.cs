/*
 * Shows one socket for each orb of the present code and plays the flight of the prize from the
 * stone to the store balance. Each plan change rebuilds the sockets from the controller's
 * template, and each socket reads from the controller whether its orb is already confirmed. The
 * flight first runs the sockets' closing animations, then moves the centre orb along a curve and
 * lets the balance view count up. Rebuilding also puts the centre orb back, so a plan change in
 * mid-flight leaves nothing hanging in the air.
 */
using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Formula;

/// <summary>The stone on which the found orbs of the code light up. The prize for the whole code lies in its middle.</summary>
public sealed class FormulaCorrectOrbsView : FormulaBaseModelReceiverView, IFormulaCorrectOrbsView
{
    private const float SlotTierCompleteAnimationDelay = 0.5f;
    private const float FlightTime = 0.7f;
    private const float JumpHeight = 110;

    [FromView]
    private readonly Node _correctOrbsTemplateContainer = null!,
        _flyToStoreCurrencyMoveContainer = null!;

    private FormulaCorrectOrbslotView[] _slotViews = [];

    private Animator Anim => Node.Get<Animator>()!;

    /// <summary>
    /// Null for an index without a socket, also while the stone has none.
    /// </summary>
    public FormulaCorrectOrbslotView? GetSlotViewByIndex(int slotIndex) => _slotViews.ElementAtOrDefault(slotIndex);

    public IEnumerator FlyRunestoneToStoreCurrencyRoutine(long formulaGoodAmount)
    {
        // Each socket runs in a routine of its own, so they play together, and the delay below
        // counts from their common start.
        foreach (var slot in _slotViews)
            services.StartRoutine(slot.PlaySlotTierCompleteFillAnimation());
        yield return Wait.Seconds(SlotTierCompleteAnimationDelay);
        services.PlaySound(FormulaLounge.SOUND_MULTIORB_DIMMED_TO_COLORED);
        yield return Anim.PlaySingleState("fill_center_orb");
        // Without a balance view there is no target, so the routine ends with the orb still in the
        // stone.
        if (controller.GetSubView<FormulaStoreCurrencyView>() is not { } balance)
            yield break;
        services.PlaySound(FormulaLounge.SOUND_MULTIORB_FLY_TO_STORE_BALANCE);
        Anim.Play("fly");
        var orb = _flyToStoreCurrencyMoveContainer;
        // Both ends are read once before the flight, since the tween moves the orb itself.
        var (start, end) = (orb.WorldCenter, balance.storeCurrencyPosition);
        orb.SortingOrder = FormulaBankOrbView.InAir;
        yield return _flyToStoreCurrencyMoveContainer
            .Tween()
            .Number(
                0,
                1,
                FlightTime,
                share => orb.WorldPosition = FormulaThrow.At(start, end, share, JumpHeight),
                Ease.InOutSine
            );
        // PutBack also shows the orb, so it has to be hidden afterwards. It stays hidden until the
        // next UpdateView.
        PutBack();
        orb.Active = false;
        yield return balance.PlayBalanceUpdateAnimation(formulaGoodAmount);
    }

    protected override void OnModel()
    {
        Listen(controller.onPlanChanged, UpdateView);
        UpdateView();
    }

    private void PutBack()
    {
        var orb = _flyToStoreCurrencyMoveContainer;
        orb.Tween().Kill();
        orb.SortingOrder = null;
        orb.Position = default;
        orb.Active = true;
    }

    private void UpdateView()
    {
        PutBack();
        Anim.Play("idle_off");
        _correctOrbsTemplateContainer.DestroyChildren();
        // Emptied before the early return, so that GetSlotViewByIndex can't hand out a destroyed
        // socket.
        _slotViews = [];
        if (controller.currentGuessRowOrbsCount == 0 || controller.GetCurrentCorrectOrbsTemplate() is not { } template)
            return;
        _slotViews = [.. template.Create(_correctOrbsTemplateContainer).FindAll<FormulaCorrectOrbslotView>()];
        for (var i = 0; i < _slotViews.Length; i++)
            _slotViews[i].Init(controller, i);
    }
}

/// <summary>A socket of the stone, in which an orb lights up once it is found.</summary>
public sealed class FormulaCorrectOrbslotView : Component
{
    [FromView]
    private readonly Picture _orbIcon = null!;

    private BaseFormulaController _iFormula = null!;

    /// <summary>The place in the scene to which the spark of a correct orb flies.</summary>
    public SKPoint topPosition => Node.WorldCenter;

    public void Init(BaseFormulaController controller, int orbIndex)
    {
        _iFormula = controller;
        var isFound = controller.IsCurrentGuessRowOrbConfirmed(orbIndex);
        // The guess row is read only for a confirmed orb. An empty socket keeps the picture from
        // its template.
        if (isFound)
            UpdateSprite(controller.currentGuessRow[orbIndex].colorId);
        Node.Get<Animator>()!.Play(isFound ? "idle_confirmed" : "idle_empty");
    }

    /// <summary>
    /// Not an iterator, so the picture changes at the call itself, before the returned animation is
    /// run. Init must have come first, as the sprite is fetched through its controller.
    /// </summary>
    public IEnumerator FillSlot(int colorId)
    {
        UpdateSprite(colorId);
        return Node.Get<Animator>().PlaySingleState("fill");
    }

    public IEnumerator PlaySlotTierCompleteFillAnimation() => Node.Get<Animator>().PlaySingleState("tier_complete");

    private void UpdateSprite(int colorId) => _orbIcon.Sprite = _iFormula.GetOrbAlphaSprite(colorId);
}

/// <summary>Places the stone's sockets in a ring.</summary>
public sealed class FormulaSocketRing : Component
{
    protected override void OnCreate()
    {
        var (sockets, radius) = (Node.Children, Node.Width / 2);
        for (var i = 0; i < sockets.Count; i++)
        {
            // A place is an offset from the centre in units of the radius. With a width of 200, an
            // X of -1 gives 0, 0 gives 100 and 1 gives 200. Y uses half the width too, so the ring
            // stays round whatever the node's height.
            var place = RunestonePainter.PlaceOf(i, sockets.Count);
            sockets[i].LocalPosition = new SKPoint(radius * (1 + place.X), radius * (1 + place.Y));
        }
    }
}
