/*
 * Fills one leaderboard row from a LeaderBoardRowModel. SetModel keeps the model and redraws
 * everything through UpdateView, which picks the background, name colour and medal or number. The
 * two colours are read only during that call, so they have to be set before it.
 */
using SkiaSharp;

namespace Kestrune.Client.Lobby;

/// <summary>A player in a leaderboard. The first three have medals.</summary>
public sealed class LeaderboardsItemView : BgViewBehaviour
{
    private const int Medals = 3;

    [FromView]
    private readonly Node _meBg = null!,
        _bg = null!;

    [FromView]
    private readonly AvatarView _profilePic = null!;

    [FromView]
    private readonly TextField _playerName = null!,
        _levelText = null!,
        _placeText = null!;

    [FromView]
    private readonly MultiImage _flag = null!,
        _placeMedal = null!;

    [FromView]
    private readonly Node _ringBg = null!,
        _goldRingBg = null!;

    public SKColor defaultNameColor { get; set; }

    public SKColor mePlayerNameColor { get; set; }

    public LeaderBoardRowModel? model { get; private set; }

    public int place => model?.rank ?? 0;

    public void SetModel(LeaderBoardRowModel row)
    {
        // Assigned before UpdateView, which reads the rank through place and so through this
        // property.
        model = row;
        UpdateView(row);
    }

    private void UpdateView(LeaderBoardRowModel row)
    {
        (_meBg.Active, _bg.Active) = (row.isMe, !row.isMe);
        _playerName.fontColor = row.isMe ? mePlayerNameColor : defaultNameColor;
        _profilePic.SetModel(row);
        _flag.SetFlagSprite(row.country);
        _playerName.SetName(row.nickname);
        _levelText.text = Currency.Short((long)row.score);

        // Rank 3 shows the medal sprite "3"; rank 4 shows the text "4".
        var hasMedal = place <= Medals;
        if (hasMedal)
            _placeMedal.SetSprite($"{place}");
        else
            _placeText.text = $"{place}";
        // Both sides are switched each time, so a view given another row drops its earlier medal
        // or number.
        _placeMedal.Node.Active = _goldRingBg.Active = hasMedal;
        _placeText.Node.Active = _ringBg.Active = !hasMedal;
    }
}
