/*
 * Fills one row of the winners' list from a player's model. SetModel stores the model and
 * UpdateView writes the whole row from it, so UpdateView needs a model to have been set.
 */
namespace Kestrune.Client.Tournaments;

/// <summary>A player in the list of a tournament's winners, with their rings and the wins towards the next ring.</summary>
public class TourneyLBEntryView : BgViewBehaviour
{
    private const int Medals = 3;
    private const int MostLetters = 14;

    [FromView]
    private readonly AvatarView _avatar = null!;

    [FromView]
    private readonly Node _bg = null!,
        _meBg = null!,
        _avatarRing = null!,
        _goldRing = null!;

    [FromView]
    private readonly MultiImage _medal = null!;

    [FromView]
    private readonly TextField _rankText = null!,
        _nextRing = null!,
        _stepsToRing = null!,
        _nickname = null!,
        _trophies = null!;

    public TourneyPlayerModel model { get; private set; } = null!;

    public void SetModel(TourneyPlayerModel entry)
    {
        model = entry;
        UpdateView();
    }

    public void UpdateView()
    {
        (_meBg.Active, _bg.Active) = (model.isUser, !model.isUser);
        _avatar.SetModel(model);
        _nickname.SetName((model.nickname ?? "").Shorten(MostLetters));
        // Ranks 1 to 3 get the gold ring and the medal sprite named after the rank; from rank 4
        // on, the number and the plain avatar ring take their place.
        var hasMedal = model.rank <= Medals;
        _medal.Node.Active = _goldRing.Active = hasMedal;
        _rankText.Node.Active = _avatarRing.Active = !hasMedal;
        if (hasMedal)
            _medal.SetSprite($"{model.rank}");
        _rankText.text = $"{model.rank}";
        // A total of -1 means that no further ring can be won. The steps are hidden then, so a
        // text such as "2/-1" isn't seen.
        var hasNext = model.TotalStepsForRing != -1;
        _nextRing.SetTextMapping(hasNext ? "leaderboard entry next ring" : "leaderboard entry ring limit");
        _stepsToRing.Node.Active = hasNext;
        _stepsToRing.text = $"{model.stepsForRing}/{model.TotalStepsForRing}";
        _trophies.text = $"{model.trophies}";
    }
}
