using System.Collections;
using System.Globalization;
using SkiaSharp;

namespace Kestrune.Client.Messaging;

/// <summary>
/// A clickable banner: the picture or view of a message, and the time until the message ends. The message is the one
/// for the banner's <see cref="Location"/>, or is set by the banner's owner.
/// </summary>
public sealed class IMSBannerView : BgViewBehaviour
{
    /// <summary>The animation that the message's own view plays now and then, if it has one.</summary>
    private const string IdleState = "idle";

    [FromView]
    private readonly Button _button = null!;

    [FromView]
    private readonly Picture _picture = null!;

    /// <summary>The place for the time until the message ends.</summary>
    [FromView]
    private readonly Node _timer = null!;

    /// <summary>The sign that shows how many percent more than usual the offer gives.</summary>
    [FromView]
    private readonly Node _more = null!;

    [FromView]
    private readonly TextField _timerTxt = null!,
        _moreTxt = null!;

    /// <summary>The text for the smaller unit of the remaining time; null where one text shows both units.</summary>
    [FromView(Optional = true)]
    private readonly TextField? _restTxt = null;

    [FromView]
    private readonly Label _nameTxt = null!;

    /// <summary>The place for a message's own view, if it doesn't fill the whole button.</summary>
    [FromView(Optional = true)]
    private readonly Node? _art = null;

    private Timer? _countdown;
    private Node? _view;

    /// <summary>The text in the message's own view that shows the remaining time; null when the view has none.</summary>
    private TextField? _ownTimeTxt;
    private AudioSource? _sound;
    private CancellationTokenSource _loading = new();

    /// <summary>The banner's place, one of <see cref="BgIMSConsts"/>; empty when the owner chooses the message.</summary>
    public string Location { get; set; } = "";

    /// <summary>How far the picture moves aside while the remaining time is shown.</summary>
    public float aside { get; set; }

    /// <summary>Whether the message's name is shown even over the message's own view.</summary>
    public bool namesViews { get; set; }

    /// <summary>Whether the banner is destroyed when its message ends. If not, the owner decides what comes then.</summary>
    public bool destroyOnTimerExpired { get; set; }

    /// <summary>
    /// Which of the messages for <see cref="Location"/> the banner shows, counted from 0. Without meaning when the owner
    /// chooses the message.
    /// </summary>
    public int Index { get; set; }

    public IMSInteractionZone? Model { get; private set; }

    /// <summary>
    /// Raised when the message's picture or view has arrived, has failed to load or is late, and when there is no message.
    /// </summary>
    public Signal onViewChange { get; } = new();

    public Signal<int> OnNoBanner { get; } = new();

    public Signal<int> OnBannerDataArrived { get; } = new();

    /// <summary>Raised with <see cref="Index"/> when the time of the banner's message is over.</summary>
    public Signal<int> OnTimerExpired { get; } = new();

    public bool IsLoadedAndVisible =>
        Node.Active && Model != null && (Model.IsAssetBundle ? _view != null : _picture.Sprite != null);

    public void Init(IMSInteractionZone iZone)
    {
        Model = iZone;
        _button.Interactable = true;
        Clear();
        ManageTimer(iZone);
        ShowName(iZone);
        var more = iZone.Content.FirstOrDefault()?.Int("pMe") ?? 0;
        _more.Active = more > 0;
        _moreTxt.text = $"+{more}%";
        StartTimeoutCheck();
        if (iZone.IsAssetBundle)
            iZone
                .LoadIMSView(_loading.Token)
                .Done(view => Arrive(iZone, () => OnBundleLoaded(view)), error => Miss(iZone, error));
        else
            iZone
                .LoadIMSSprite(_loading.Token)
                .Done(sprite => Arrive(iZone, () => OnGraphicLoaded(sprite)), error => Miss(iZone, error));
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_button.OnClick, Execute);
        if (Location == "")
            return;
        listeners.Add(Bg.C.ims.imsHandler, nameof(IMSController.IMSEventDataChanged), UpdateModel);
        UpdateModel();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Clear();
    }

    private void Execute()
    {
        if (Model is { } zone)
            Node.LeadOn(() => Bg.C.ims.imsHandler.ExecuteAction(zone, 0));
    }

    /// <summary>Shows the message that belongs to the banner's place now.</summary>
    public void UpdateModel()
    {
        if (Bg.C.ims.imsHandler.GetBanners(Location).ElementAtOrDefault(Index) is not { } zone)
        {
            NoModelAction(Location);
            return;
        }
        if (zone != Model)
            Init(zone);
        OnBannerDataArrived.Raise(Index);
    }

    private void NoModelAction(string place)
    {
        Bg.Report($"No IMS banner location: {place}");
        Model = null;
        Clear();
        (_timer.Active, _more.Active, _button.Interactable) = (false, false, false);
        OnNoBanner.Raise(Index);
        onViewChange.Raise();
    }

    private void Clear()
    {
        Timer.Dispose(ref _countdown);
        // A picture that is still loading for the last message isn't needed any more.
        _loading.Cancel();
        _loading = new();
        if (_sound != null)
            SoundsController.Instance?.RemoveIMSBannerAudioSource(_sound);
        _sound = null;
        _view?.Destroy();
        (_view, _ownTimeTxt) = (null, null);
        _picture.Sprite = null;
        _picture.Node.Active = true;
    }

    private void ManageTimer(IMSInteractionZone iZone)
    {
        _countdown = Countdown.Start(iZone, WriteTime, OnTimeUp);
        _timer.Active = _countdown != null && iZone.ViewLimit!.IsVIsible;
        _picture.Node.Offset = new SKPoint(_timer.Active ? -aside : 0, 0);
    }

    private void OnTimeUp()
    {
        OnTimerExpired.Raise(Index);
        if (destroyOnTimerExpired)
            Node.Destroy();
    }

    private void WriteTime(int seconds)
    {
        _ownTimeTxt?.text = Dates.ConvertToHHMMSS(seconds);
        var (large, small) = DateUtils.TwoUnits(seconds);
        _timerTxt.text = _restTxt == null ? $"{large} {small}" : large;
        _restTxt?.text = small;
    }

    /// <summary>
    /// Writes the message's name, if it has one; over the message's own view only with <see cref="namesViews"/>, since most views
    /// have such words themselves.
    /// </summary>
    private void ShowName(IMSInteractionZone iZone)
    {
        var key = iZone.IsAssetBundle && !namesViews ? "" : iZone.DynamicContent?.Placeholders.Text("txt") ?? "";
        _nameTxt.Text = key == "" ? "" : Bg.M.text.GetText(key);
    }

    /// <summary>Raises <see cref="onViewChange"/> when the picture is late, so that the owner can show something else.</summary>
    private void StartTimeoutCheck()
    {
        var seconds = ReadSetting<int>("PromoPopupLoadTimeout");
        if (seconds > 0)
            Timer.Delay(seconds, onViewChange.Raise, () => IsDestroyed || IsLoadedAndVisible);
    }

    /// <summary>
    /// Reads a remote setting; 0 or false when it is missing or malformed, so that the banner is shown all the same.
    /// </summary>
    private static T ReadSetting<T>(string key) =>
        LocalDataController.TryConvert<T>(LocalDataController.Instance?.GetSetting(key, "") ?? "");

    private void Arrive(IMSInteractionZone iZone, Action show)
    {
        if (IsDestroyed || Model != iZone)
            return;
        show();
        if (ReadSetting<bool>("BannersImpressionTracking"))
            TrackingImpressionsController.instance.FireImpressionTracking(iZone);
        onViewChange.Raise();
    }

    private void Miss(IMSInteractionZone iZone, Exception error)
    {
        if (IsDestroyed || Model != iZone)
            return;
        Bg.ReportError($"no picture for {iZone}: {error.Message}");
        onViewChange.Raise();
    }

    private void OnGraphicLoaded(Sprite sprite) => _picture.Sprite = sprite;

    /// <summary>Shows the message's own view in place of the picture, and writes the offer into its texts.</summary>
    private void OnBundleLoaded(Template? template)
    {
        if (template == null)
            return;
        _picture.Node.Active = false;
        _view = template.Create(_art ?? _button.Node);
        _view.MoveToBack();
        _sound = _view.Descendant("SFX")?.Get<AudioSource>();
        if (_sound != null)
            SoundsController.Instance?.AddIMSBannerAudioSource(_sound);
        var offer = Model!.Content.FirstOrDefault() ?? [];
        Write("CoinsText", offer.ContainsKey("gds") ? Currency.Long(offer.Long("gds")) : null);
        Write("PriceText", offer.ContainsKey("cot") ? $"${offer.Text("cot")}" : null);
        if (Write("CoinsMoreText", _more.Active ? $"{offer.Int("pMe")}%" : null) != null)
            _more.Active = false;
        _ownTimeTxt = Write("TimerText", _timer.Active ? "" : null);
        if (_ownTimeTxt != null)
        {
            _view.Descendant("TimerBG")?.Active = _timer.Active;
            _timer.Active = false;
            WriteTime(_countdown?.remainingCount ?? 0);
        }
        // Otherwise the button in the view would keep the click from the banner.
        _view.Descendant("ActionButton")?.Get<Button>()?.OnClick.Add(Execute);
        if (_view.Get<Animator>() is { } animator && animator.Has(IdleState))
            Run(MoveNowAndThen(animator));
    }

    /// <returns>The text field with this name; null when the view has none.</returns>
    private TextField? Write(string name, string? words)
    {
        if (_view!.Descendant(name)?.Get<TextField>() is not { } place)
            return null;
        place.Node.Active = words != null;
        place.text = words ?? "";
        return place;
    }

    private static IEnumerator MoveNowAndThen(Animator animator)
    {
        yield return Wait.Seconds(Random.Shared.Next(2, 12));
        while (!animator.IsDestroyed)
        {
            yield return animator.PlayOnce(IdleState);
            yield return Wait.Seconds(Random.Shared.Next(4, 16));
        }
    }
}
