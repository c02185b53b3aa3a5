/*
 * Offers the ready-made messages as buttons in a sliding panel and shows received ones in a
 * balloon beside their sender. OnAdded hands the ids of the chat model to the buttons, and a click
 * sends the button's id and closes the panel. Showing is a separate path: ShowMessage takes the
 * sender from the model's originatingSide, which must be set beforehand, tells texts from emojis
 * by their number, and leaves the fading to Show.
 */
namespace Kestrune.Client.Game;

/// <summary>The panel with the messages that players can send during a game, and the balloons in which these appear.</summary>
public class ChatView : SliderView
{
    private const int FirstEmoji = 500;
    private const int FirstNotice = 1000;
    private const double FadeTime = 0.3;
    private const double ShownTime = 3;

    [FromView]
    private readonly ChatBallon _player = null!;

    [FromView]
    private readonly ChatBallon _opponent = null!;

    private List<ChatButtonView> _buttons = [];

    public ChatView()
    {
        sliderAlign = Align.Left;
        autoCloseMode = AutoCloseClickMode.OutsideView;
        sliderTransitionDuration = 0.4f;
    }

    /// <summary>The pictures of the emojis, named by their number.</summary>
    public SpriteMapAsset? chatSprites { get; set; }

    public void ShowChatMenu() => SetSliderState(true);

    /// <summary>Shows a message beside the player who has sent it. Messages that the client doesn't know aren't shown.</summary>
    public void ShowMessage(int messageId)
    {
        if (messageId >= FirstNotice)
            return;
        var balloon = Bg.M.chat.originatingSide == Bg.M.game.playerColor ? _player : _opponent;
        // Numbers from 500 to 999 are emojis and lower ones are texts: 503 looks for the sprite
        // named "503", while 101 looks up a text key in the chat model.
        if (messageId >= FirstEmoji)
        {
            if (GetEmojiIcon(messageId) is not { } icon)
                return;
            balloon.icon.Sprite = icon;
            Show(balloon, balloon.emojies);
            return;
        }
        var text = Bg.C.chat.GetMessageById(messageId) is { } key ? Bg.M.text.GetText(key) : "";
        if (text == "")
            return;
        balloon.messageTxt.text = text;
        Show(balloon, balloon.messages);
    }

    public void SetInteractable(bool value)
    {
        foreach (var button in _buttons)
            button.SetInteractable(value);
    }

    public Sprite? GetEmojiIcon(int id) => chatSprites?.sprites.GetSprite($"{id}");

    protected override void OnAdded()
    {
        base.OnAdded();
        // Collected before the panel is closed below, because OnSliderStateChange walks over this
        // list.
        _buttons = sliderContent.FindAll<ChatButtonView>(includeInactive: true);
        Fill(ChatMessageType.Text, Bg.M.chat.messages.Keys, (entry, id) => entry.SetMessage(TextOf(id)));
        Fill(ChatMessageType.Icon, Bg.M.chat.emojies, (entry, id) => entry.SetIcon(GetEmojiIcon(id)));
        foreach (var balloon in new[] { _player, _opponent })
            balloon.messages.Active = balloon.emojies.Active = false;
        SetSliderState(false, animate: false, forceChange: true);
    }

    protected override void OnSliderStateChange(bool state)
    {
        base.OnSliderStateChange(state);
        SetInteractable(state);
    }

    /// <summary>
    /// The id must be a key of the messages, since the indexer throws for others; Fill passes just
    /// those keys here.
    /// </summary>
    private static string TextOf(int id) => Bg.M.text.GetText(Bg.M.chat.messages[id]);

    /// <summary>
    /// Zip pairs buttons and ids in order and stops at the shorter list: with ten icon buttons and
    /// eight emojis, the last two buttons get no id and no click handler.
    /// </summary>
    private void Fill(ChatMessageType type, IEnumerable<int> ids, Action<ChatButtonView, int> show)
    {
        foreach (var (entry, id) in _buttons.Where(button => button.type == type).Zip(ids))
        {
            entry.id = id;
            entry.onClick = OnButtonClick;
            show(entry, id);
        }
    }

    private void OnButtonClick(ChatButtonView entry)
    {
        if (entry.type == ChatMessageType.Icon)
            Bg.C.chat.SendChatEmoji(entry.id);
        else
            Bg.C.chat.SendChatMessage(entry.id);
        SetSliderState(false);
    }

    private static void Show(ChatBallon balloon, Node group)
    {
        balloon.messages.Active = balloon.emojies.Active = false;
        Bg.C.sound.PlaySfx("CHAT_BUBLE");
        // A message of the same kind within 3.6 seconds (0.3 + 3 + 0.3) reuses this node, so the
        // running sequence is killed first; its OnDone would otherwise hide the new message early.
        group.Tween().Kill();
        group.Active = true;
        group.Alpha = 0;
        group
            .Tween()
            .Sequence()
            .Append(group.Tween().Fade(1, FadeTime, Ease.OutQuad, 0))
            .Wait(ShownTime)
            .Append(group.Tween().Fade(0, FadeTime, Ease.OutQuad))
            .OnDone(() => group.Active = false);
    }
}
