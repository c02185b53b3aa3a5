using System.Collections;

namespace Kestrune.Client.Features.Stickers;

/// <summary>The wall of the special stickers, with its twelve doors.</summary>
public sealed class SpecialStickersMainBoardView
    : LoungeModule<BaseSpecialStickersController>,
        ISpecialStickersMainBoardView
{
    /// <summary>The seconds from one shutting door to the next.</summary>
    private const double Gap = 0.05;

    [FromView]
    private readonly Node _doorsContainer = null!;

    private List<SpecialStickerDoorItem> _doorItems = [];

    public IEnumerator RevealDoorRoutine(int doorIndex) => _doorItems[doorIndex].RevealDoorRoutine();

    public IEnumerator CollectDoorGoodRoutine(int doorIndex, QuillmarGoodsList goods) =>
        _doorItems[doorIndex].CollectDoorGoodRoutine(goods);

    public Node GetDoorGoodsContainer(int doorIndex) => _doorItems[doorIndex].GetGoodsContainer();

    public Node GetDoorContainer(int doorIndex) => _doorItems[doorIndex].Node;

    public void PlayDoorsAnimationAfterMoveTier()
    {
        services.PlaySound(SpecialStickersLounge.SOUND_MOVE_TIER_DOORS_EFFECT);
        foreach (var (i, door) in _doorItems.Index())
            if (!controller.IsDoorUnlocked(i))
                door.PlayAfterMoveTierDoorAnimation(i * Gap);
    }

    protected override void OnModel()
    {
        _doorItems = _doorsContainer.FindAll<SpecialStickerDoorItem>(includeInactive: true);
        foreach (var (i, door) in _doorItems.Index())
            door.Init(controller, i);
        Listen(controller.onPlanChanged, UpdateDoorsView);
    }

    private void UpdateDoorsView() => _doorItems.ForEach(door => door.UpdateView());
}

/// <summary>A door of the special stickers, with its prize behind it.</summary>
public sealed class SpecialStickerDoorItem : Component
{
    private const string ANIMATION_IDLE_LOCKED = "door_lock_idle";
    private const string ANIMATION_IDLE_UNLOCK = "door_unlock_idle";
    private const string ANIMATION_TRANSITION_TO_UNLOCK = "door_transition_to_unlock";
    private const string ANIMATION_AFTER_MOVE_TIER = "door_closing";

    /// <summary>The seconds for which a prize is shown before it flies.</summary>
    private const double ReadingTime = 0.5;

    [FromView]
    private readonly Button _doorButton = null!;

    [FromView]
    private readonly Node _goodsContainer = null!;

    private BaseSpecialStickersController _controller = null!;
    private int _doorIndex;

    private Animator Anim => Node.Get<Animator>()!;

    public Node GetGoodsContainer() => _goodsContainer;

    public void Init(BaseSpecialStickersController controller, int doorIndex)
    {
        (_controller, _doorIndex) = (controller, doorIndex);
        Anim.KeepStateOnDisable(true);
        _doorButton.OnClick.Add(() => controller.TrySendUnlockDoorMessage(doorIndex));
        UpdateView();
    }

    /// <summary>
    /// Shows whether the door is open. When a new wall is laid out, all doors are open at first, and then shut.
    /// </summary>
    public void UpdateView()
    {
        var isUnlocked = _controller.IsDoorUnlocked(_doorIndex);
        _goodsContainer.DestroyChildren();
        _doorButton.Interactable = !isUnlocked;
        Anim.Play(isUnlocked || _controller.isMovingTier ? ANIMATION_IDLE_UNLOCK : ANIMATION_IDLE_LOCKED);
    }

    public IEnumerator RevealDoorRoutine()
    {
        // On a new wall, the door may still have to shut.
        this.Tween().Kill();
        _doorButton.Interactable = false;
        yield return Anim.PlaySingleState(ANIMATION_TRANSITION_TO_UNLOCK);
    }

    public IEnumerator CollectDoorGoodRoutine(QuillmarGoodsList goods)
    {
        _controller.baseFeature.PopulateGoods(_goodsContainer, goods, eGoodsPrize.tier);
        yield return RevealDoorRoutine();
        yield return Wait.Seconds(ReadingTime);
        yield return _controller.DeliverGoods(_goodsContainer, goods);
        _goodsContainer.DestroyChildren();
    }

    public void PlayAfterMoveTierDoorAnimation(double delay) =>
        this.Tween().Wait(delay).OnDone(() => Anim.Play(ANIMATION_AFTER_MOVE_TIER));
}

/// <summary>The leaf of a door, which animations can turn.</summary>
public sealed class DoorLeaf : Component
{
    /// <summary>How far the door is open, from 0 to 1.</summary>
    public float Swing
    {
        get;
        set
        {
            field = value;
            if (Node.Get<Panel>() is { Painter: DoorLeafPainter leaf } panel)
                panel.Painter = leaf with { Swing = value };
        }
    }
}

/// <summary>Tells the player for a moment that there are no picks.</summary>
public sealed class SpecialStickersInsufficientPickersView
    : LoungeModule<BaseSpecialStickersController>,
        ISpecialStickersInsufficientTextView
{
    [FromView]
    private readonly Label _insufficientText = null!;

    public void ShowInsufficientAnimation() => Node.Get<Animator>()!.Play("fade_up");

    protected override void OnModel() =>
        services.LocaliseText(_insufficientText, SpecialStickersLounge.TEXT_KEY_OUT_OF_PICKERS);
}
