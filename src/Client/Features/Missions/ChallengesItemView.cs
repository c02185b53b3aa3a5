/*
 * Binds one challenge of a mission to a reusable row. ChallengesView calls SetModel on every
 * redraw, often on a row that already showed something, so SetModel has to reset whatever an
 * earlier call or click left behind. Play passes the challenge to ChallengeTables.Visit, while
 * Collect only sends a request; the prize is animated later, through OnCollection, which then asks
 * for the missions again.
 */
namespace Kestrune.Client.Features.Missions;

/// <summary>A challenge in the list of its mission: where to play, what to do, the prize, and the progress.</summary>
public sealed class ChallengesItemView : BgViewBehaviour
{
    public const int CHALLENGE_TYPE_TABLE = 0;
    public const int CHALLENGE_TYPE_ROOM = 1;
    public const int CHALLENGE_TYPE_AND_HIGHER = 2;

    /// <summary>
    /// Animator states by challenge state. A state that isn't listed, including null or an empty
    /// one, starts no animation, so a reused row keeps the look it had.
    /// </summary>
    private static readonly Dictionary<string, string> States = new()
    {
        [ChallengeModel.STATE_WAITING] = "disabled",
        [ChallengeModel.STATE_UNDER_WAY] = "inProgress",
        [ChallengeModel.STATE_COMPLETED] = "completed",
        [ChallengeModel.STATE_AWARDED] = "awarded",
    };

    [FromView]
    private readonly Button _playButton = null!,
        _collectButton = null!;

    [FromView]
    private readonly Node _bet = null!;

    [FromView]
    private readonly TextField _bet_txt = null!,
        _bodyTxt = null!,
        _typeTxt = null!,
        _countTxt = null!;

    [FromView]
    private readonly GoodsGroupBase _goods = null!;

    [FromView]
    private readonly ProgressBar _progress = null!;

    private MissionModel _mission = null!;
    private ChallengeModel _challenge = null!;
    private long _lastPlayButtonClickedTime;

    public ChallengeModel challenge => _challenge;

    public void SetModel(MissionModel model, int challengeIndex)
    {
        (_mission, _challenge) = (model, model.challenges[challengeIndex]);
        // After the mission's end the player could otherwise still press the button that leads to a game.
        if (Now.Seconds >= _mission.endDate && _challenge.state == ChallengeModel.STATE_UNDER_WAY)
            _challenge.state = ChallengeModel.STATE_WAITING;
        // The row is reused, so without this each redraw would add another pair of listeners and
        // one click would run Play or Collect several times.
        RemoveListeners();
        ShowTables();
        _goods.Init(_challenge.goods);
        _typeTxt.SetTextMapping(
            $"challenge type {(int)_challenge.challengeTypeId}",
            Currency.Short(_challenge.totalCount)
        );
        _countTxt.text = $"{Currency.Short(_challenge.currentCount)} / {Currency.Short(_challenge.totalCount)}";
        _progress.value = (float)_challenge.currentCount / _challenge.totalCount;
        _playButton.SetTextMapping("table play");
        _collectButton.SetTextMapping("bonus code collect button");
        // Collect switches its button off; a reused row needs it on again.
        _playButton.Interactable = _collectButton.Interactable = true;
        listeners.Add(_playButton.OnClick, Play);
        listeners.Add(_collectButton.OnClick, Collect);
        if (States.TryGetValue(_challenge.state ?? "", out var state))
            Node.Get<Animator>()!.Play(state);
    }

    /// <summary>Called when the server has paid the challenge's prize.</summary>
    public void OnCollection(QuillmarGoodsList goods)
    {
        // The new missions are requested only in the callback of DeliverGoods, so that the redraw
        // they cause doesn't replace the row's goods before they are delivered.
        Bg.C.goods.DeliverCoins(goods.GetGoodsCoinsValue(), _goods.coinIcon!.WorldCenter, null, updateModel: true);
        _goods.DeliverGoods(() => Bg.C.missions.SendGetMissionDataCommand());
    }

    private void ShowTables()
    {
        var kind = _challenge.GetKindOfPlace();
        _bet.Active = kind != CHALLENGE_TYPE_ROOM;
        // The stake of the first table comes first; the challenge's own bet serves when the list
        // is empty or the table is unknown.
        _bet_txt.text = Currency.Short(_challenge.GetFirstTable()?.bet ?? _challenge.bet);
        _bodyTxt.fontSize = kind == CHALLENGE_TYPE_ROOM ? 26 : 17;
        if (kind == CHALLENGE_TYPE_AND_HIGHER)
            _bodyTxt.SetTextMapping("challenge row or higher txt");
        else
            // The stake alone would also fit tables of variants, at which the games don't count.
            _bodyTxt.text = LangTools.ToCapitals(_challenge.GetFirstRoom()?.GetLocalName() ?? "");
    }

    /// <summary>
    /// Drops a click that comes less than a second after the last accepted one. A dropped click
    /// doesn't renew the time, so steady clicking can't block the button for good. The popup closes
    /// only if Visit returns true; it stays open, for example, when the player can't pay for the
    /// table.
    /// </summary>
    private void Play()
    {
        if (Now.SecondsSince(_lastPlayButtonClickedTime) < 1)
        {
            Bg.Report("onPlayButtonClicked rejected");
            return;
        }
        _lastPlayButtonClickedTime = Now.Seconds;
        if (_challenge.Visit())
            Bg.C.popups.ClosePopUp<ChallengesPopup>();
    }

    private void Collect()
    {
        // Stays off until the next SetModel, so that a second press doesn't send the request
        // twice.
        _collectButton.Interactable = false;
        Bg.C.missions.SendCollectMissionChallengeGoodsCommand(_mission.id, _challenge.id);
    }
}
