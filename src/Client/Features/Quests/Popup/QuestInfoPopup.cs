/*
 * Builds the popup from a template, dresses it from the bundle that belongs to the quest, and
 * writes its texts when it is added. CreateAsync stores the quest in the new popup, and OnAdded
 * reads it to choose between the boost layout and the regular one. Only the chosen layout is
 * switched on and given its texts.
 */
namespace Kestrune.Client.Features.Quests;

/// <summary>
/// Explains a quest: in three steps if the points of bags are added during games, otherwise in a few sentences.
/// </summary>
public sealed class QuestInfoPopup : BgPopupBase
{
    /// <summary>How many rows of text explain a dice quest. All other quests need one more.</summary>
    private const int DiceRows = 3;

    [FromView]
    private readonly Node _boostLayout = null!,
        _regularLayout = null!;

    [FromView]
    private readonly TextField _title = null!,
        _subtitle = null!,
        _boostInfo_LeftTitle = null!,
        _boostInfo_LeftSubtitle = null!,
        _boostInfo_CenterTitle = null!,
        _boostInfo_CenterSubtitle = null!,
        _boostInfo_CenterAsterix = null!,
        _boostInfo_RightTitle = null!,
        _boostInfo_RightSubtitle = null!;

    [FromView]
    private readonly TextField[] _contentRow_txt = null!;

    private QuestModel _model = null!;

    public static IPromise<QuestInfoPopup> CreateAsync(QuestModel quest) =>
        BgViewFactory.CreateAsync<QuestInfoPopup>(
            Bg.assets.templates.questInfo,
            popup =>
            {
                // OnAdded reads the quest without a null check, so it has to be set before the
                // popup is added.
                popup._model = quest;
                return DiceQuestController.Dress(popup.Node, DiceQuestController.ResolveBundlePath(quest)).ToPromise();
            },
            showPreloader: false
        );

    protected override void OnAdded()
    {
        base.OnAdded();
        _title.SetTextMapping("dice quest info title txt");
        // Promo quests have a text key of their own; the key of other types is put together from
        // their word.
        _subtitle.SetTextMapping(
            _model.questType == QuestType.Promo
                ? "quest road call"
                : $"{DiceQuestController.WordOf(_model.questType)} quest call"
        );
        _boostLayout.Active = _model.isBoostQuest;
        _regularLayout.Active = !_model.isBoostQuest;
        if (_model.isBoostQuest)
            SetBoostLayout();
        else
            SetRegularLayout();
    }

    private void SetBoostLayout()
    {
        _boostInfo_LeftTitle.SetTextMapping("quest boost info left title txt");
        _boostInfo_LeftSubtitle.SetTextMapping("quest boost info left sub title txt");
        _boostInfo_CenterTitle.SetTextMapping("quest boost info center title txt");
        _boostInfo_CenterSubtitle.SetTextMapping("quest boost info center sub title txt");
        _boostInfo_CenterAsterix.SetTextMapping("quest boost info center astrix txt");
        _boostInfo_RightTitle.SetTextMapping("quest boost info right title txt");
        _boostInfo_RightSubtitle.SetTextMapping("quest boost info right sub title txt");
    }

    private void SetRegularLayout()
    {
        var kind = DiceQuestController.WordOf(_model.questType);
        for (var i = 0; i < _contentRow_txt.Length; i++)
        {
            // With four rows, indexes 0 to 2 are on for all regular quests, and index 3 only if
            // the type isn't Dice.
            _contentRow_txt[i].Node.Active = i < DiceRows || _model.questType != QuestType.Dice;
            if (!_contentRow_txt[i].Node.Active)
                continue;
            _contentRow_txt[i].SetTextMapping($"quest {kind} info content row {i + 1} txt");
            // Indexes count from 0, but text keys and sprite names from 1, so row 0 takes the
            // sprite ending in "-1".
            _contentRow_txt[i].Node.Find<MultiImage>()!.SetSprite($"{kind}-{i + 1}");
        }
    }
}
