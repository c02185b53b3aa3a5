namespace Kestrune.Client.Core;

/// <summary>Lets the player describe a problem, which is sent with the log.</summary>
public sealed class SendLogView : BgViewBehaviour, ILaidOver
{
    private const int MostCharacters = 300;
    private const float ThanksTime = 4;

    [FromView]
    private readonly TextInput _inputText = null!;

    [FromView]
    private readonly TextField _hint = null!;

    [FromView]
    private readonly Node _field = null!;

    [FromView]
    private readonly Button _sendBtn = null!,
        _closeBtn = null!;

    public static IPromise<SendLogView> CreateAsync(Node parent) =>
        BgViewFactory.CreateAsync<SendLogView>(Bg.assets.templates.sendLog, (Action<SendLogView>?)null, false, parent);

    public bool CloseIfOpen()
    {
        Close();
        return true;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _inputText.MaxLength = MostCharacters;
        _inputText.Focus();
        listeners.Add(_closeBtn.OnClick, Close);
        listeners.Add(_sendBtn.OnClick, OnSendBtnClick);
    }

    private void OnSendBtnClick()
    {
        _sendBtn.Interactable = false;
        Bg.error.CreateUserLog(_inputText.Text, OnSent);
    }

    /// <summary>Tells the player whether the log was sent. If it was, the view closes after a while.</summary>
    private void OnSent(bool success)
    {
        Bg.Report($"sent log:{success}");
        if (IsDestroyed)
            return;
        // By its key, the label finds its text even during the start, when only a few texts are loaded.
        _hint.Node.Get<LocalText>()!.Key =
            !success ? "Please try again later"
            : Bg.M.comms.isOnThisMachine ? "send log thanks here"
            : "send log thanks";
        _sendBtn.Interactable = !success;
        if (!success)
            return;
        _inputText.Node.Active = _field.Active = _sendBtn.Node.Active = false;
        Timer.Delay(ThanksTime, Close, () => IsDestroyed);
    }

    private void Close() => Node.Destroy();
}
