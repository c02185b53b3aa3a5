/*
 * Shows one ring in one of three states, chosen in OnAdded: closed to everybody, locked until the
 * player reaches a level, or open with its progress. Create stores only an index, through which
 * the model is looked up in the player's trophies. OnAdded first hides the optional parts, and the
 * method for the state then switches on those it needs.
 */
using Kestrune.Client.Lobby.Art;

namespace Kestrune.Client.Tournaments;

/// <summary>The ring of a tournament in the trophy room, and how far the player is on the way to it.</summary>
public sealed class RingView : BgViewBehaviour
{
    private const int NoMoreRings = -1;

    [FromView]
    private readonly Panel _background = null!;

    [FromView]
    private readonly RuntimeImage _ringImage = null!;

    [FromView]
    private readonly Node _lock = null!,
        _indicator = null!;

    [FromView]
    private readonly TextField _nameTxt = null!,
        _progressTxt = null!,
        _comingSoonTxt = null!,
        _unlockTxt = null!,
        _levelTxt = null!,
        _indicatorTxt = null!;

    [FromView]
    private readonly ProgressBar _progressBar = null!;

    private int _index;

    /// <summary>
    /// Each read looks in the current list, so the index must lie within it.
    /// </summary>
    private TrophyModel _model => Bg.M.trophies.trophies[_index];

    /// <param name="index">The ring's index among all rings.</param>
    public static RingView Create(int index, Node? parent = null)
    {
        var view = Bg.assets.templates.ringTrophy.Instantiate<RingView>(parent);
        view._index = index;
        return view;
    }

    /// <summary>
    /// A total of 0 or less gives an empty bar instead of a division by zero; 3 of 4 steps give
    /// 0.75.
    /// </summary>
    public void UpdateFill(float amount, float fromTotal) =>
        _progressBar.value = fromTotal <= 0 ? 0 : amount / fromTotal;

    protected override void OnAdded()
    {
        base.OnAdded();
        foreach (var part in new[] { _lock, _indicator, _comingSoonTxt.Node, _unlockTxt.Node, _levelTxt.Node })
            part.Active = false;
        var model = _model;
        if (model.locked)
            ShowClosed();
        else
        {
            // The place is drawn before the level is checked, so a locked ring also shows its name
            // and city.
            ShowPlace(model);
            // The minimum level itself is enough: with a minimum of 5, level 4 sees the lock and
            // level 5 the ring.
            if (Bg.M.player.level < model.minLevel)
                ShowLocked(model.minLevel);
            else
                ShowRing(model);
        }
    }

    /// <summary>Shows that nobody can play for the ring yet.</summary>
    private void ShowClosed()
    {
        _background.Node.Active = _progressBar.Node.Active = _ringImage.Node.Active = _nameTxt.Node.Active = false;
        _progressTxt.Node.Active = false;
        _comingSoonTxt.Node.Active = true;
        _comingSoonTxt.SetTextMapping("trophy view coming soon");
    }

    private void ShowPlace(TrophyModel model)
    {
        _nameTxt.text = TournamentName.Local(model.name?.Replace('~', ' '));
        // The room's name decides the city, and the room's id is used only when no look is found
        // by name.
        _background.Painter = new CityPainter(
            (RoomLook.Find(model.roomName) ?? RoomLook.Of(null, model.roomId)).City,
            _index,
            Bg.assets.content.Pictures
        );
        // A missing table is only reported; the view goes on without it.
        if (Bg.M.lobby.GetTableById(model.tableId) == null)
            Bg.ReportError("RingView --> OnAdded --> Table is null");
    }

    private void ShowLocked(int level)
    {
        _ringImage.Node.Active = _progressBar.Node.Active = _progressTxt.Node.Active = false;
        _lock.Active = _unlockTxt.Node.Active = _levelTxt.Node.Active = true;
        _unlockTxt.SetTextMapping("trophy view unlock");
        _levelTxt.text = $"{level}";
    }

    private void ShowRing(TrophyModel model)
    {
        // A total of -1 means that no ring follows, so a text replaces both the bar and the count
        // of steps.
        _progressBar.Node.Active = model.totalSteps != NoMoreRings;
        if (model.totalSteps == NoMoreRings)
            _progressTxt.SetTextMapping("trophy view rings limit");
        else
        {
            UpdateFill(model.currentStep, model.totalSteps);
            _progressTxt.text = $"{model.currentStep}/{model.totalSteps}";
        }
        var isWon = model.completeTrophies >= 1;
        _indicator.Active = isWon;
        _indicatorTxt.text = $"{model.completeTrophies}";
        // The ring has its colours as soon as the player has won it once.
        _ringImage.image.Saturation = isWon ? 1 : 0;
        // Ring pictures are numbered from 1 and the index from 0, so index 0 loads picture 1.
        _ringImage.LoadRingImage(_index + 1).DoneQuietly();
    }
}
