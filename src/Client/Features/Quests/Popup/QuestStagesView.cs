/*
 * Shows the progress of a quest in three separate views: its stages as cities with bars, the
 * smaller goods of its last stage, and the number and completion of the present stage. Each view
 * stores its model in SetModel and reads it in OnAdded, so the model has to come first. The first
 * and the last also listen for quest updates and redraw from the stored model, while the goods are
 * set once.
 */
using Kestrune.Client.Lobby.Art;

namespace Kestrune.Client.Features.Quests;

/// <summary>Shows the stages of a saga quest as cities side by side, each with a progress bar below it.</summary>
public sealed class QuestStagesView : BgViewBehaviour, IModelReceiver<QuestModel>
{
    private const float FillTime = 1;

    private static readonly City[] Cities =
    [
        Lobby.Art.Cities.Lisbon,
        Lobby.Art.Cities.Athens,
        Lobby.Art.Cities.Istanbul,
        Lobby.Art.Cities.Cairo,
        Lobby.Art.Cities.Tokyo,
        Lobby.Art.Cities.NewYork,
    ];

    [FromView]
    private readonly SeasonalStageView[] _stages = null!;

    [FromView]
    private readonly ProgressBar[] _progressBarSections = null!;

    [FromView]
    private readonly Panel[] _views = null!;

    private QuestModel _model = null!;

    /// <summary>Shows the quest, if it has as many stages as the view has places.</summary>
    public void SetModel(QuestModel model)
    {
        _model = model;
        // ShowStages and ShowWay look up questStages by the index of a place, so they rely on
        // matching counts.
        Node.Active = model.stagesNum == _progressBarSections.Length;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        // The cities repeat when there are more places than cities: index 6 gets the same one as
        // index 0.
        for (var i = 0; i < _views.Length; i++)
            _views[i].Painter = new CityPainter(Cities[i % Cities.Length], i, Bg.assets.content.Pictures)
            {
                Radius = 18,
            };
        // An update redraws only the stages; the bars are filled once, when the view is added.
        listeners.Add(Bg.M.quests, nameof(QuestsModel.onQuestUpdate), ShowStages);
        ShowStages();
        ShowWay();
    }

    private void ShowStages()
    {
        for (var i = 0; i < _stages.Length; i++)
            _stages[i].Init(QuestRoadView.StateOf(_model, i), _model.questStages[i]);
    }

    private void ShowWay()
    {
        for (var i = 0; i < _progressBarSections.Length; i++)
        {
            var (bar, part) = (_progressBarSections[i], _model.GetStagePercentageComplete(_model.questStages[i]));
            var isCurrent = QuestRoadView.StateOf(_model, i) == SeasonalStageView.State.Active;
            // The percentage is cut off, so 0.456 gives 45%, and only the active stage has a text.
            bar.SetText(isCurrent ? $"{(int)(part * 100)}%" : "");
            if (isCurrent)
                bar.SetValueAnimated(part, FillTime, from: 0);
            else
                bar.SetValue(part);
        }
    }
}

/// <summary>Shows what the last stage pays besides the great prize.</summary>
public sealed class QuestFinalStageView : BgViewBehaviour, IModelReceiver<IQuestData>
{
    [FromView]
    private readonly GoodsGroupBase _goods = null!;

    private IQuestData _model = null!;

    public void SetModel(IQuestData model) => _model = model;

    protected override void OnAdded()
    {
        base.OnAdded();
        // Takes the last entry, so stepGoods must not be empty.
        _goods.Init(_model.stepGoods[^1].RemoveBigGoodsFromGoodsList());
    }
}

/// <summary>Shows the number of the present stage, how much of it is done, and how much is left.</summary>
public sealed class QuestProgressBar : BgViewBehaviour, IModelReceiver<QuestModel>
{
    private const float FillTime = 1;

    [FromView(Optional = true)]
    private readonly ProgressBar? _progressBar = null;

    /// <summary>The ring that shows the progress in views without a bar.</summary>
    [FromView(Optional = true)]
    private readonly Panel? _ring = null;

    [FromView]
    private readonly TextField _stageIndication = null!,
        _wayLeft = null!;

    private QuestModel _model = null!;
    private float _shown;

    public void SetModel(QuestModel model) => _model = model;

    protected override void OnAdded()
    {
        base.OnAdded();
        // Marks that nothing has been shown yet, so that the first Show also handles a completion
        // of 0 as new.
        _shown = -1;
        listeners.Add(Bg.M.quests, nameof(QuestsModel.onQuestUpdate), Show);
        Show();
    }

    private void Show()
    {
        var (index, completion) = _model.currentProgressPointByIndex;
        _stageIndication.SetTextMapping("quest stage", index + 1);
        _wayLeft.ShowWayLeft(_model);
        // An update with the same completion renews the texts above but doesn't replay the fill.
        if (_shown == completion)
            return;
        _shown = completion;
        // Each change fills from 0 again: going from 0.4 to 0.6 runs from 0 to 0.6.
        _progressBar?.SetValueAnimated(completion, FillTime, from: 0);
        if (_ring != null)
            _ring.Tween().Number(0, completion, FillTime, Fill, Ease.OutSine);
    }

    /// <summary>
    /// Copies the present painter with a new value, which keeps its other settings; the ring must
    /// therefore already have a RingPainter. Show passes this method on only when there is a ring.
    /// </summary>
    private void Fill(double part) => _ring!.Painter = (RingPainter)_ring.Painter! with { Value = (float)part };
}
