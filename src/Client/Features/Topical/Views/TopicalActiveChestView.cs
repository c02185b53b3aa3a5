/*
 * Shows the current chest with its progress or its open button, and plays its opening. Clicks only
 * call OpenChest on the controller; when the answer has come, the controller runs
 * ChestOpenRoutine, then the wheel, and then raises onWheelViewClose, at which UpdateView builds
 * the next chest. While isInWheel is set, UpdateView does nothing, so a new plan can't replace the
 * chest in the middle of the routine.
 */
using System.Collections;

namespace Kestrune.Client.Features.Topical;

/// <summary>The chest that games fill. The player opens a full one by clicking it or its button.</summary>
public sealed class TopicalActiveChestView : LoungeModule<BgTopicalController>, IProgressRequester
{
    private const double PrizeTime = 0.35;
    private const float ReadingTime = 1;

    private static readonly Dictionary<string, string> Sounds = new()
    {
        ["open"] = "chestOpen",
        ["idle"] = "idle",
        ["rarity"] = "openRarity",
    };

    private readonly BaseProgressUpdater _progressUpdater = new();

    [FromView]
    private readonly Node _chestPlace = null!,
        _goodsContainer = null!,
        _foot = null!,
        _items = null!;

    [FromView]
    private readonly ProgressBar _progressBar = null!;

    [FromView]
    private readonly Button _chestOpenButton = null!;

    private Node? _chest;

    /// <summary>
    /// With 30 of 50 items this is 0.6. Without a known threshold it is 1 although canOpenChest is
    /// false, so the open button stays hidden.
    /// </summary>
    public float progression => controller.itemProgression;

    public int balance => controller.itemBalance;

    public int cap => controller.itemCap;

    public IBaseFeature baseFeature => services;

    private Animator? Anim => _chest?.Get<Animator>();

    /// <summary>Opens the chest, and lets its goods fly to where they are counted.</summary>
    public IEnumerator ChestOpenRoutine(QuillmarGoodsList awardedGoods, OwedGoods owed)
    {
        // The foot stays hidden after the routine ends, until UpdateView shows it for the next
        // chest.
        _foot.Active = false;
        services.PopulateGoods(_goodsContainer, awardedGoods, eGoodsPrize.tier);
        yield return Anim?.PlaySingleState("move");
        Anim?.Play("open");
        _goodsContainer.Alpha = 1;
        // The tween isn't yielded, so the goods grow during the ReadingTime wait that follows.
        _goodsContainer.Tween().Scale(1, PrizeTime, Ease.OutBack, from: 0);
        yield return Wait.Seconds(ReadingTime);
        // The goods fly from this container, so it is hidden and emptied only afterwards.
        yield return owed.Deliver(_goodsContainer, awardedGoods);
        _goodsContainer.Alpha = 0;
        _goodsContainer.DestroyChildren();
    }

    protected override void OnModel()
    {
        _progressUpdater.progressBar = _progressBar;
        _progressUpdater.amountText = _progressBar.txtField;
        _chestOpenButton.OnClick.Add(controller.OpenChest);
        // This button isn't disabled along with the other one; OpenChest itself ignores clicks
        // while the chest isn't full or the controller isn't interactable.
        _chestPlace.Get<Button>()!.OnClick.Add(controller.OpenChest);
        Listen(controller.onInteractableChange, isFree => _chestOpenButton.Interactable = isFree);
        Listen(controller.onWheelViewClose, UpdateView);
        Listen(controller.onPlanChanged, UpdateView);
        UpdateView();
    }

    /// <summary>Plays a sound for which the chest's animation asks.</summary>
    private void OnSoundAnimationEvent(string sound)
    {
        if (Sounds.TryGetValue(sound, out var clip))
            controller.TryPlayChestAudioClip(clip);
        else
            Bg.ReportError($"{nameof(TopicalActiveChestView)} OnSoundAnimationEvent invalid sound string:{sound}");
    }

    private void UpdateView()
    {
        // The old chest stays until the player has seen it open.
        if (controller.isInWheel)
            return;
        _chest?.Destroy();
        // If the skin has no template for this chest, _chest becomes null and the animation calls
        // are skipped.
        _chest = controller.GetChestTemplate()?.Create(_chestPlace);
        _chest?.Find<AnimationTools>()?.onPlaySound = OnSoundAnimationEvent;
        var isFull = controller.canOpenChest;
        Anim?.Play(isFull ? "idle_active" : "idle_passive");
        if (isFull)
            controller.TryPlayChestAudioClip("idle");
        _foot.Active = true;
        _chestOpenButton.Node.Active = isFull;
        _items.Active = !isFull;
        _progressUpdater.UpdateProgress(animate: false, this, FormatType.LONG_NO_DECIMAL);
    }
}
