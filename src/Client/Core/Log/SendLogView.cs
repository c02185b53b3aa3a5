namespace Kestrune.Client.Core;

/// <summary>Here the player writes what happened. It goes out with the log.</summary>
public sealed class SendLogView : BgViewBehaviour
{
    private const int MostCharacters = 300;

    [FromView]
    private TextInput _inputText = null!;

    [FromView]
    private Button _sendBtn = null!,
        _closeBtn = null!;

    public static IPromise<SendLogView> CreateAsync(Node parent) =>
        BgViewFactory.CreateAsync<SendLogView>(Bg.assets.templates.sendLog, (Action<SendLogView>?)null, false, parent);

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
        Bg.error.CreateUserLog(_inputText.Text, success => RuntimeConsole.Log($"sent log:{success}"));
        Close();
    }

    private void Close() => Node.Destroy();
}
