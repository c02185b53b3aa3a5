namespace Kestrune.Client.Features.Album;

/// <summary>Offers other albums to a player who has filled the present one before its end.</summary>
public sealed class AlbumReactivationView : BaseAlbumView, IAlbumReactivationView
{
    [FromView]
    private readonly Node _container = null!,
        _infoContainer = null!;

    [FromView]
    private readonly Label _daysExtraText = null!,
        _timerText = null!;

    [FromView]
    private readonly AlbumReactivationSelectionView[] _selectionViews = null!;

    [FromView]
    private readonly Button _closeBtn = null!,
        _infoBtn = null!,
        _infoCloseBtn = null!;

    public bool isActive => _container.IsActiveInTree;

    public void Show(ReactivationModel offer)
    {
        _container.Active = true;
        _infoContainer.Active = false;
        Node.Get<Animator>()!.Play("enter");
        foreach (var (index, view) in _selectionViews.Index())
        {
            view.Node.Active = index < offer.reactivationAlbums.Count;
            if (view.Node.Active)
                view.Init(controller, offer.reactivationAlbums[index]);
        }
        _daysExtraText.Node.Active = offer.minDaysDelta > 0;
        services.LocaliseText(_daysExtraText, "reactivation view extra days txt", offer.minDaysDelta);
        ShowTime(controller.remainingSeconds);
    }

    /// <summary>
    /// Called for the Escape key and the close button: closes the explanation if it is open, otherwise the offer.
    /// </summary>
    public void HandleBackClick()
    {
        if (_infoContainer.Active)
            _infoContainer.Active = false;
        else
            Close();
    }

    public void Close() => _container.Active = false;

    protected override void OnModel()
    {
        Close();
        _closeBtn.OnClick.Add(HandleBackClick);
        _infoBtn.OnClick.Add(() => _infoContainer.Active = true);
        _infoCloseBtn.OnClick.Add(() => _infoContainer.Active = false);
        ShowOn(ShowOffer, controller.onAlbumReactivationDataChanged, controller.onCollection);
        Listen(controller.onProgressAlbumChanged, Close);
        Listen(controller.onPlanTimerUpdate, ShowTime);
    }

    private void ShowOffer()
    {
        // A prize that waits would be paid without a word as soon as the player chooses an album.
        if (controller.reactivationModel is not { } offer || controller.GetAwaitingCollectionModels().Count > 0)
            return;
        Show(offer);
        controller.ResetModelOnReactivationShown();
    }

    private void ShowTime(int seconds) =>
        _timerText.Text = DateUtils.TimespanToDate_Short(TimeSpan.FromSeconds(seconds));
}

/// <summary>
/// One of the albums among which the player can choose, with the number of its sets, the stickers that it already holds, and what it
/// pays.
/// </summary>
public sealed class AlbumReactivationSelectionView : Component
{
    [FromView]
    private readonly Picture _bgImage = null!;

    [FromView]
    private readonly Label _collectText = null!,
        _startText = null!,
        _goodsAmountText = null!,
        _btnText = null!;

    [FromView]
    private readonly Button _btn = null!;

    private BaseAlbumController _album = null!;
    private AlbumReactivationModel _model = null!;

    public void Init(BaseAlbumController album, AlbumReactivationModel model)
    {
        (_album, _model) = (album, model);
        album.baseFeature.LocaliseText(_collectText, "reactivation album view sets txt", model.sets.Count);
        var difficulty = model.difficulty == eDifficulty.none ? eDifficulty.easy : model.difficulty;
        album.baseFeature.LocaliseText(_startText, $"album reactivation {difficulty} start");
        album.baseFeature.LocaliseText(_btnText, $"album reactivation {difficulty}");
        var coins = model.sets.Sum(set => set.goods?.GetGoodsCoinsValue() ?? 0) + model.goods.GetGoodsCoinsValue();
        _goodsAmountText.Text = BaseAlbumView.CoinText(coins);
        if (album.GetReactivationSelectionViewSprite(difficulty) is { } cover)
            _bgImage.Sprite = cover;
    }

    protected override void OnCreate() => _btn.OnClick.Add(() => _album.AssignReactivationAlbum(_model.id));
}
