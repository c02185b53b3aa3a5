/*
 * Explains a quest in rows of text chosen by its type. Create has to be used to make the popup,
 * since it sets the quest that OnAdded reads.
 */
namespace Kestrune.Client.Meta;

/// <summary>How a quest goes.</summary>
public sealed class QuestInfoPopup : BgPopupBase
{
    private const string Dice = "dice";
    private const string Board = "board";

    [FromView]
    private readonly TextField _title = null!;

    [FromView]
    private readonly Node _rows = null!;

    private QuestModel _model = null!;

    public static QuestInfoPopup Create(QuestModel quest)
    {
        var popup = Bg.assets.templates.questInfo.Instantiate<QuestInfoPopup>();
        popup._model = quest;
        return popup;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _title.SetTextMapping("dice quest info title txt");
        var kind = _model.questType == QuestType.Board ? Board : Dice;
        var number = 0;
        // Rows are numbered from 1 in the order found: the third of a board quest gets "quest
        // board info content row 3 txt", so moving a row changes its text.
        foreach (var row in _rows.FindAll<TextField>())
            row.SetTextMapping($"quest {kind} info content row {++number} txt");
    }
}
