/*
 * Announces a new table, tournament, leaderboard or feature with one template, whose parts are
 * switched by the current state. CreateAsync turns the kind in the LevelUpModel into that state,
 * Init ties the states to their parts, and OnAdded selects the state, so that
 * HandleStateViewChange fills in the part's texts and pictures. After the popup has left, the base
 * calls OpenNewContent if the player pressed the button and the lobby is displayed, and otherwise
 * UpdateNewContentModels. The table and its room are looked up by their ids whenever they are
 * needed, not kept here.
 */
using System.Runtime.CompilerServices;
using Kestrune.Client.Lobby.Art;
using static Kestrune.Client.Lobby.NewContentController;

namespace Kestrune.Client.Lobby;

/// <summary>Announces a table, a leaderboard or a feature that a new level has opened.</summary>
public sealed class NewContentPopup : NewContentBase
{
    /// <summary>
    /// ShowAction makes the button as wide as its content plus 60, but at least 330: content of 240
    /// gives 300 and so 330, content of 300 gives 360.
    /// </summary>
    private const float LeastWidth = 330,
        AroundAction = 60;

    /// <summary>
    /// Bound to the node "icon" of the popup, while the property icon looks for that name below the
    /// current part.
    /// </summary>
    [FromView("icon")]
    private readonly Picture _emblem = null!;

    [FromView("action")]
    private readonly StackLayout _action = null!;

    [FromView]
    private readonly TextField _actionTxt = null!,
        _stakeText = null!;

    [FromView]
    private readonly Node _stake = null!,
        _board = null!,
        _tournament = null!,
        _leaderboard = null!,
        _feature = null!;

    private StateController _controller = null!;
    /// <summary>
    /// Stays Board if the kind has no state in ToState. Find reads it too, so the text properties
    /// lead to the part of this state.
    /// </summary>
    private State _state;

    // The picture on the popup's upper rail needs room above it.
    public NewContentPopup() => scaleFromCenterOffset = new(0, 24);

    public MultiImage icon => Find<MultiImage>();

    public TextField tourneyName => Find<TextField>();

    public TextField topTxt => Find<TextField>();

    public TextField middleTxt => Find<TextField>();

    public TextField topVal => Find<TextField>();

    public MultiImage leftIcon => Find<MultiImage>();

    public TextField leftTxt1 => Find<TextField>();

    public TextField leftTxt2 => Find<TextField>();

    public TextField leftVal => Find<TextField>();

    public TextField rightTxt1 => Find<TextField>();

    public TextField rightTxt2 => Find<TextField>();

    public TextField rightVal => Find<TextField>();

    private static LevelUpModel levelUp => Bg.M.levelUp;

    /// <summary>
    /// The parent only decides whether a preloader is shown; the popup isn't attached to it here.
    /// </summary>
    public static IPromise<NewContentPopup> CreateAsync(Node? parent = null) =>
        BgViewFactory.CreateAsync<NewContentPopup>(
            Bg.assets.templates.newContent,
            popup => popup._state = ToState(levelUp.unlockedContentType) ?? popup._state,
            showPreloader: parent != null
        );

    /// <summary>
    /// Null for the album and the dice quests, which have pages of their own, and for an unknown
    /// code.
    /// </summary>
    public static State? ToState(string? code) =>
        code switch
        {
            NewContentKind.Cash => State.Board,
            NewContentKind.Tournament => State.Tournament,
            NewContentKind.Leaderboard => State.Leaderboard,
            NewContentKind.Challenges => State.Challenge,
            NewContentKind.Contest => State.Contest,
            NewContentKind.Races => State.Race,
            _ => null,
        };

    protected override void Init()
    {
        base.Init();
        // Contest, challenge and race share one part; HandleStateViewChange tells them apart by
        // the state's id.
        _controller = new([
            Make(State.Board, _board),
            Make(State.Tournament, _tournament),
            Make(State.Leaderboard, _leaderboard),
            Make(State.Contest, _feature),
            Make(State.Challenge, _feature),
            Make(State.Race, _feature),
        ]);
        _controller.Init();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        Bg.Report(
            $"{levelUp.unlockedContentType} {_state} unlockedContentId:{levelUp.unlockedContentId}"
                + $" unlockedContentTableId:{levelUp.unlockedContentTableId}"
        );
        // The handler has to be in place before the state is selected, since it is what shows and
        // fills the part.
        _controller.stateViewChangeHandler = HandleStateViewChange;
        _controller.SetCurrent(_state);
    }

    private static StateViewModel Make(State id, Node view) => new() { id = id, view = view };

    /// <summary>
    /// Looks for a node with the name of the calling property below the current part. Renaming such
    /// a property therefore breaks the lookup unless the node in the template is renamed too, and a
    /// part must contain the nodes that its Show method uses.
    /// </summary>
    private T Find<T>([CallerMemberName] string name = "")
        where T : Component => _controller.GetStateView(_state)!.Descendant(name)!.Get<T>()!;

    private void HandleStateViewChange(StateViewModel state, bool active)
    {
        state.view!.Active = active;
        if (!active)
            return;
        // The parts differ in size, so the popup takes that of the one shown.
        Node.Size = state.view.Size;
        // The picture's name comes from the enum member: State.Board gives "new-board". Renaming a
        // member changes the picture that is asked for.
        _emblem.Sprite = Bg.assets.content.Sprite($"new-{state.id.ToString().ToLowerInvariant()}");
        // Only boards and tournaments use these. DisplayNewContentUnlocked drops their news when
        // the table is gone, which is what the null-forgiving operators below rest on.
        var (room, table) = Bg.C.newContent.GetUnlockedTable();
        switch (state.id)
        {
            case State.Board:
                ShowBoard(room!, table!);
                break;
            case State.Tournament:
                ShowTournament(table!);
                break;
            case State.Leaderboard:
                ShowLeaderboard();
                break;
            case State.Contest:
                ShowFeature("contest");
                break;
            case State.Challenge:
                ShowFeature("challenges");
                break;
            case State.Race:
                ShowFeature("races");
                break;
        }
    }

    private void ShowBoard(RoomModel room, TableModel table)
    {
        // The table's place in its room, from zero, selects the card's picture and seed: the third
        // table has number 2 and seed 59.
        var number = room.tables.IndexOf(table);
        _board.Descendant("card")!.Get<Panel>()!.Painter = new TableCardPainter(
            new CityPainter(RoomLook.Of(room, table.roomIndex).City, number, Bg.assets.content.Pictures)
        )
        {
            Recommended = true,
            Seed = 51 + 4 * number,
        };
        topTxt.SetTextMapping("new content cash top txt");
        topVal.text = Currency.Short(table.bet);
        leftTxt1.SetTextMapping("new content cash left txt1");
        leftTxt2.SetTextMapping("new content cash left txt2");
        leftVal.text = $"{table.turnTime}";
        rightTxt1.SetTextMapping("new content cash right txt1");
        rightTxt2.SetTextMapping("new content cash right txt2");
        rightVal.text = $"{table.maxDoubleValue}";
        ShowAction("new content play now", table.bet);
    }

    private void ShowTournament(TableModel table)
    {
        // Every type other than Regular gets the texts and icon of a series.
        var isSeries = table.tournamentType != TournamentType.Regular;
        // A negative id means no trophy ring of its own; zero is a valid id and gives "ring_0".
        icon.SetSprite(table.trophyId < 0 ? "ring_disabled" : $"ring_{table.trophyId}");
        tourneyName.text = TournamentName.Local(table.touramentName);
        topTxt.SetTextMapping("new content tourney top txt");
        topVal.text = Currency.Short(table.bet);
        leftTxt1.SetTextMapping(isSeries ? "new content series tourney left" : "new content reg tourney left");
        leftIcon.SetSprite(isSeries ? "match_to" : "players");
        leftVal.text = $"{table.numOfPlayers}";
        rightTxt1.SetTextMapping("new content tourney right txt1");
        rightTxt2.SetTextMapping("new content tourney right txt2");
        rightVal.text = Currency.Short(table.winnerPrize);
        ShowAction("new content play now", table.bet);
    }

    private void ShowLeaderboard()
    {
        Bg.C.leaderboard.GetLeaderboard(levelUp.unlockedContentId);
        ShowAction("new content check rank");
        middleTxt.SetTextMapping("new content unlock");
        // The title follows the model's current board, not the unlocked id. The local board is
        // named by the text of the country tab, others by their entry in the list.
        var id = Bg.M.leaderboard.currentBoardId;
        topTxt.SetTextMapping(
            "new content leaderboard name",
            id == (int)LeaderBoardId.Local
                ? Bg.M.text.GetText("ltitle country tab")
                : Bg.M.leaderboard.newLeaderBoards.Find(board => board.id == id)?.GetLocalName()
        );
    }

    private void ShowFeature(string name)
    {
        // The name is part of the text keys, so "races" leads to "new content unlock races 1" and
        // "2".
        topTxt.SetTextMapping($"new content unlock {name} 1");
        middleTxt.SetTextMapping($"new content unlock {name} 2");
        ShowAction("new content chek it out");
    }

    /// <param name="key">The key of the button's text.</param>
    /// <param name="bet">The stake, if a game begins with the click.</param>
    private void ShowAction(string key, long bet = 0)
    {
        _actionTxt.SetTextMapping(key);
        // Without a bet the stake is hidden. This and the texts come before the measuring, so that
        // the width fits what the button now shows.
        _stake.Active = bet > 0;
        _stakeText.text = Currency.Short(bet);
        var width = _action.Measure(float.PositiveInfinity).Width + AroundAction;
        actionButton.Node.Width = Math.Max(LeastWidth, width);
    }

    protected override void OpenNewContent()
    {
        switch (_state)
        {
            // If the table has gone since the popup was shown, no case matches and nothing opens.
            // Otherwise its unseen mark is cleared without the glow, since the player goes
            // straight to the game.
            case State.Board or State.Tournament when Bg.C.newContent.GetUnlockedTable().Table is { } table:
                levelUp.MarkTable(table.id, isUnseen: false);
                Bg.C.tables.OnPlayClick(table, true, OpenTableRequestOrigin.Unknown);
                break;
            case State.Leaderboard:
                // Unlocks the board in the client's model before the leaderboards open.
                if (Bg.M.leaderboard.newLeaderBoards.Find(it => it.id == levelUp.unlockedContentId) is { } board)
                    board.locked = false;
                // The cast requires the values of Tab to agree with the ids of the leaderboards.
                Bg.C.leaderboard.OpenLeaderboardsPopup((LeaderboardsPopup.Tab)levelUp.unlockedContentId);
                break;
            case State.Challenge:
                Bg.C.missions.OpenChallenges();
                break;
            case State.Contest or State.Race:
                Bg.HandleError($"deprecated NewContent contest/race recevied!? state:{_state}", null);
                break;
        }
    }

    /// <summary>If a table has opened, goes to its room and lets the table glow.</summary>
    protected override void UpdateNewContentModels()
    {
        if (_state is not (State.Board or State.Tournament))
            return;
        var (room, table) = Bg.C.newContent.GetUnlockedTable();
        // The glow waits until the move to the room has ended, since ShowUnlocked also clears the
        // unseen mark.
        if (table != null && Bg.V.lobby is { } lobby)
            lobby.roomGroupView.GoToRoom(room).Then(() => Bg.C.newContent.ShowUnlocked(table)).Done();
    }

    /// <summary>A part of the popup's view, for one kind of content.</summary>
    public sealed class StateViewModel : StateViewModelBase<State>;

    /// <summary>Switches between the parts of the popup's view.</summary>
    public sealed class StateController(IEnumerable<StateViewModel> states)
        : SubViewsControllerBase<StateViewModel, State>(states);
}
