using System.Globalization;

namespace Kestrune.Client.Tournaments;

/// <summary>
/// A sticker album in the trophy room, and how full it is. Outside a game, a click opens it if there is anything to see.
/// </summary>
public sealed class AlbumsTrophyView : BgViewBehaviour
{
    private const int NothingToOpen = 1;

    [FromView]
    private readonly RuntimeImage _albumImage = null!;

    [FromView]
    private readonly Node _completedIcon = null!,
        _hint = null!;

    [FromView]
    private readonly TextField _date = null!;

    [FromView]
    private readonly Button _button = null!;

    [FromView]
    private readonly ProgressBar _progressBar = null!;

    private AlbumPreviewModel? _model;

    /// <param name="model">The album; null for a place that says how to get the first one.</param>
    public static AlbumsTrophyView Create(AlbumPreviewModel? model, Node? parent = null)
    {
        var view = Bg.assets.templates.albumsTrophy.Instantiate<AlbumsTrophyView>(parent);
        view._model = model;
        return view;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _hint.Active = _model == null;
        _button.Node.Active = _progressBar.Node.Active = _model != null;
        _completedIcon.Active = false;
        if (_model == null)
            return;
        // The date tells albums with the same cover apart.
        _date.text = DateUtils
            .UnixTimestampToDate(_model.startDate)
            .ToString("d MMM yyyy", CultureInfo.GetCultureInfo(Bg.M.text.lang!.sys));
        _button.Interactable = !Bg.V.HasGame();
        listeners.Add(_button.OnClick, Open);
        var (cards, all) = (_model.cardProgression.cardsBalance, _model.cardProgression.cardsThreshold);
        var isFull = cards > 0 && cards == all;
        _progressBar.Node.Active = !isFull;
        _completedIcon.Active = isFull;
        _progressBar.SetText($"{cards}/{all}");
        _progressBar.value = (float)cards / Math.Max(1, all);
        // An album without a cover keeps the picture that is there.
        _albumImage.LoadAlbumImage(_model).DoneQuietly();
    }

    private void Open()
    {
        if (_model!.clientAsset == NothingToOpen)
            return;
        Bg.C.album.OpenAlbumPopup(_model.id);
    }
}
