namespace Kestrune.Client.Meta;

/// <summary>How far a game has brought a challenge. It shows only while there is one.</summary>
public class SummaryChallengeHeaderView : BgViewBehaviour
{
    public bool isWinner { get; set; }

    public Action? onClaimClick { get; set; }
}
