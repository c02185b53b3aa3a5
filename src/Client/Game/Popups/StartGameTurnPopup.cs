namespace Kestrune.Client.Game;

/// <summary>Says who begins, or that both have rolled the same.</summary>
public class StartGameTurnPopup : GameNotice
{
    private static readonly Dictionary<MsgType, (string Text, string? Sound)> Messages = new()
    {
        [MsgType.YOU_START] = ("start game you start", "YOU_START_"),
        [MsgType.OPPONENT_START] = ("start game opponent starts", "OPPONENT_STARTS_"),
        [MsgType.REROLL] = ("start game reroll", null),
    };

    private MsgType _type = MsgType.YOU_START;

    public enum MsgType
    {
        YOU_START = 1,
        OPPONENT_START = 2,
        REROLL = 3,
    }

    protected override string textKey => Messages[_type].Text;

    public static StartGameTurnPopup Create(MsgType type, Node? parent = null)
    {
        var popup = Bg.assets.templates.startGameTurn.Instantiate<StartGameTurnPopup>(parent);
        popup.SetType(type);
        return popup;
    }

    public void SetType(MsgType type) => _type = type;

    protected override void PlaySound()
    {
        if (Messages[_type].Sound is { } sound)
            Bg.C.sound.PlaySfx(sound + Bg.M.text.lang?.iso);
    }
}
