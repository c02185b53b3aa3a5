namespace Kestrune.Client.Lobby;

/// <summary>The picture of a player who has won something in a contest or a race, with room for the prize.</summary>
public sealed class ContestAvatarView : AvatarView
{
    [FromView]
    private readonly Node _ringBlack = null!,
        _ringGold = null!;

    [FromView]
    private readonly TextField _prizeTxt = null!;

    public string prize
    {
        set => _prizeTxt.text = value;
    }

    public void SetRingImageGolden(bool isGolden) => (_ringGold.Active, _ringBlack.Active) = (isGolden, !isGolden);
}
