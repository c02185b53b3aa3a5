using System.Collections;

namespace Kestrune.Client.Features.Album;

/// <summary>
/// Base of the views that show a prize of the album until the player takes it, and then let it fly to where it is counted.
/// </summary>
public abstract class AlbumCollectPrizeBaseView : BaseAlbumView, IPrizeCollectionView
{
    private const float DelayBeforeClose = 0.5f;

    [FromView]
    private readonly Node _container = null!,
        _goodsContainer = null!;

    [FromView(Optional = true)]
    private readonly Picture? _icon = null;

    [FromView]
    private readonly Label _title = null!;

    [FromView]
    private readonly Button _button = null!;

    [FromView]
    private readonly Emitter _confetti = null!;

    private AlbumAwaitingCollectionModel? _prize;

    public bool isActive => _container.IsActiveInTree;

    /// <summary>The name of the place where the goods are shown, by which a host can choose their looks.</summary>
    protected abstract string goodLocation { get; }

    private GreatMoment? Moment => _container.Get<GreatMoment>();

    /// <summary>How many sets of the album are full, such as "3/12".</summary>
    private string SetsFull =>
        controller.viewedAlbum is { } album
            ? $"{album.sets.Count(set => set.state is AlbumStates.Complete or AlbumStates.Awarded)}/{album.sets.Count}"
            : "";

    public void ShowCollection(AlbumAwaitingCollectionModel prize)
    {
        _prize = prize;
        _container.Active = true;
        _button.Interactable = controller.isInteractable;
        services.PlaySound(IsWhole(prize) ? "album full" : "set full");
        if (IconOf(prize) is { } picture)
            _icon?.Sprite = picture;
        OnShow(prize);
        if (Moment is { } moment)
        {
            moment.Show(prize.mainGoods, IsWhole(prize) ? "" : SetsFull);
            return;
        }
        Node.Get<Animator>()!.Play("enter");
        _confetti.Play();
        services.PopulateGoods(_goodsContainer, prize.mainGoods, goodLocation, CurrencyFormat.LONG_NO_DECIMAL);
        if (SetOf(prize) is { } set)
            services.LocaliseText(_title, "album sticker found", LangTools.ToCapitals(NameOf(set)));
    }

    public IEnumerator CollectionRoutine(QuillmarGoodsList goods)
    {
        Moment?.Leave();
        yield return services.PayGoods(_goodsContainer, goods);
        yield return Wait.Seconds(DelayBeforeClose);
        Close();
    }

    protected override void OnModel()
    {
        Close();
        Listen(controller.closeAllCollectionViews, Close);
        Listen(controller.onInteractableChange, isFree => _button.Interactable = isFree);
        _button.OnClick.Add(() => controller.CollectReward(_prize!));
    }

    /// <summary>Called when a prize is shown, so that the view can add more to it, such as the cards of a set.</summary>
    protected virtual void OnShow(AlbumAwaitingCollectionModel prize) { }

    protected AlbumSetModel? SetOf(AlbumAwaitingCollectionModel prize) =>
        IsWhole(prize) ? null : controller.GetSetBySetId(controller.GetSetId(prize.index));

    protected static string NameOf(AlbumSetModel set) => Bg.M.text.GetText($"album set {set.name}");

    private static bool IsWhole(AlbumAwaitingCollectionModel prize) =>
        prize.type is eCollectType.album or eCollectType.stickerAndAlbum;

    private Sprite? IconOf(AlbumAwaitingCollectionModel prize) =>
        IsWhole(prize) ? controller.GetAlbumCompletedHeaderSprite()
        : prize.type == eCollectType.sticker ? controller.GetStickerIcon(prize.index)
        : controller.GetSetIconSprite(controller.GetSetId(prize.index));

    private void Close() => _container.Active = false;
}

/// <summary>Shows the prize for a full album.</summary>
public sealed class AlbumCollectPrizeAlbumView : AlbumCollectPrizeBaseView, IAlbumCollectionView
{
    protected override string goodLocation => "album collect";
}

/// <summary>Shows the prize for a full set.</summary>
public sealed class AlbumCollectPrizeSetView : AlbumCollectPrizeBaseView, ISetCollectionView
{
    [FromView]
    private readonly AlbumFanView _fan = null!;

    protected override string goodLocation => "set collect";

    protected override void OnShow(AlbumAwaitingCollectionModel prize)
    {
        if (SetOf(prize) is { } set)
            _fan.Show(controller, set, NameOf(set));
    }
}

/// <summary>Shows the prize for the special sticker of a set whose own prize was paid before.</summary>
public sealed class AlbumCollectStickerView : AlbumCollectPrizeBaseView, IStickerCollectionView
{
    protected override string goodLocation => "sticker collection";
}

/// <summary>
/// Base of the views for a prize to which special stickers add coins. Besides the sum, the views show its two parts.
/// </summary>
public abstract class AlbumCollectStickerAndBasePrizeView : AlbumCollectPrizeBaseView
{
    [FromView]
    private readonly Label _otherPrize = null!,
        _stickerPrize = null!;

    [FromView(Optional = true)]
    private readonly AlbumFanView? _fan = null;

    protected override void OnShow(AlbumAwaitingCollectionModel prize)
    {
        if (SetOf(prize) is { } set)
            _fan?.Show(controller, set, NameOf(set));
        _stickerPrize.Text = CoinText(prize.stickerGoods?.GetGoodsCoinsValue() ?? 0);
        _otherPrize.Text = CoinText(prize.otherGoods?.GetGoodsCoinsValue() ?? 0);
    }
}

/// <summary>Shows the prize for a full album with all special stickers.</summary>
public sealed class AlbumCollectAlbumAndStickerView : AlbumCollectStickerAndBasePrizeView, IStickerAlbumCollectionView
{
    protected override string goodLocation => "album sticker collection";
}

/// <summary>Shows the prize for a full set with its special sticker.</summary>
public sealed class AlbumCollectSetAndStickerView : AlbumCollectStickerAndBasePrizeView, IStickerSetCollectionView
{
    protected override string goodLocation => "set sticker collection";
}
