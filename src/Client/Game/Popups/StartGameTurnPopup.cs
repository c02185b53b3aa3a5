using SkiaSharp;

namespace Kestrune.Client.Game;

/// <summary>Says which side begins, beside the higher die, or that both have rolled the same.</summary>
public class StartGameTurnPopup : GameNotice
{
    /// <summary>
    /// The text, sound, place and width of each kind of notice. Places are relative to the middle of the screen. The notice
    /// on the card of the opening is placed with <see cref="PlaceAt"/>.
    /// </summary>
    private static readonly Dictionary<MsgType, (string Text, string? Sound, SKPoint Place, float Width)> Messages =
        new()
        {
            [MsgType.YOU_START] = ("start game you start", "YOU_START_", new(239, 0), 182),
            [MsgType.OPPONENT_START] = ("opening they start", "OPPONENT_STARTS_", new(-183, 0), 146),
            [MsgType.REROLL] = ("start game reroll", null, default, 136),
            [MsgType.REROLL_WITHOUT_CARD] = ("start game reroll", null, new(239, 0), 182),
        };

    private MsgType _type = MsgType.YOU_START;

    /// <summary>The results of a throw that decides who starts.</summary>
    public enum MsgType
    {
        YOU_START = 1,
        OPPONENT_START = 2,
        REROLL = 3,

        /// <summary>
        /// Both sides have rolled the same, and there is no card of the opening on which the notice could lie.
        /// </summary>
        REROLL_WITHOUT_CARD = 4,
    }

    protected override string textKey => Messages[_type].Text;

    public static StartGameTurnPopup Create(MsgType type, Node? parent = null)
    {
        var popup = Bg.assets.templates.startGameTurn.Instantiate<StartGameTurnPopup>(parent);
        popup.SetType(type);
        return popup;
    }

    public void SetType(MsgType type)
    {
        _type = type;
        (scaleFromCenterOffset, Node.Width) = (Messages[type].Place, Messages[type].Width);
    }

    /// <summary>Places the middle of the notice at a point of the stage.</summary>
    public void PlaceAt(SKPoint world) => scaleFromCenterOffset = Bg.V.floatLayer.FromWorld(world) - GetCenter();

    protected override void OnAdded()
    {
        base.OnAdded();
        _text.SetTextMapping(textKey, RichText.Escape((Bg.M.opponent.nickname ?? "").ToUpperInvariant()));
        // This notice lies on the bright card of the opening, so its letters must be dark.
        if (_type != MsgType.REROLL)
            return;
        var label = _text.Node.Get<Label>()!;
        label.TextStyle = label.TextStyle with { Color = Tone.Ink, Shadows = [], Size = 23 };
    }

    protected override void PlaySound()
    {
        if (Messages[_type].Sound is { } sound)
            Bg.C.sound.PlaySfx(sound + Bg.M.text.lang?.iso);
    }
}
