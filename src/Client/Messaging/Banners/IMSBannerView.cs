namespace Kestrune.Client.Messaging;

/// <summary>A message as a picture that waits for a click, and how long it still holds.</summary>
public sealed class IMSBannerView : BgViewBehaviour
{
    [FromView]
    private readonly Button _button = null!;

    [FromView]
    private readonly Picture _picture = null!;

    /// <summary>Only where the message has an end and wants it to be seen.</summary>
    [FromView]
    private readonly Node _timer = null!,
        _more = null!;

    [FromView]
    private readonly TextField _timerTxt = null!,
        _moreTxt = null!;

    private IMSInteractionZone _zone = null!;
    private Timer? _countdown;

    /// <summary>The message doesn't hold any more.</summary>
    public Signal onTimerExpired { get; } = new();

    public void Init(IMSInteractionZone iZone)
    {
        _zone = iZone;
        _countdown = Countdown.Start(
            iZone,
            _timerTxt,
            onTimerExpired.Raise,
            Dates.TimerTextMode.DDHHMMSS_DetailedLetters
        );
        _timer.Active = _countdown != null && iZone.ViewLimit!.IsVIsible;
        var more = iZone.Content.FirstOrDefault()?.Int("pMe") ?? 0;
        _more.Active = more > 0;
        _moreTxt.text = $"+{more}%";
        if (iZone.IsAssetBundle)
            iZone.LoadIMSView().Done(ShowView);
        else
            iZone
                .LoadIMSSprite()
                .Done(
                    sprite =>
                    {
                        if (!IsDestroyed)
                            _picture.Sprite = sprite;
                    },
                    error => Bg.ReportError($"no picture for {iZone}: {error.Message}")
                );
    }

    /// <summary>A banner that is drawn for itself takes the picture's place.</summary>
    private void ShowView(Template? view)
    {
        if (view == null || IsDestroyed)
            return;
        _picture.Node.Active = false;
        view.Create(_button.Node).MoveToBack();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_button.OnClick, () => Bg.C.ims.imsHandler.ExecuteAction(_zone, 0));
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Timer.Dispose(ref _countdown);
    }
}
