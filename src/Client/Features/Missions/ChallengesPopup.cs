namespace Kestrune.Client.Features.Missions;

/// <summary>The popup with the challenges of a mission.</summary>
public sealed class ChallengesPopup : BgPopupBase
{
    [FromView]
    private readonly ChallengesView _panel = null!;

    public ChallengesPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    /// <summary>What the popup with the challenges shows.</summary>
    public enum State
    {
        /// <summary>There is nothing to play for or to collect now.</summary>
        None = 0,

        /// <summary>A mission runs, or the prize of one of its challenges can be collected.</summary>
        Active = 1,

        /// <summary>All challenges are collected, and the mission's own prize waits in the safe.</summary>
        Completed = 2,
    }

    public static IPromise<ChallengesPopup> CreateAsync(Node? parent = null) =>
        BgViewFactory.CreateAsync<ChallengesPopup>(
            Bg.assets.templates.challenges,
            initialiser: (Action<ChallengesPopup>?)null,
            showPreloader: true,
            parent
        );

    public ChallengesItemView? FindRow(int missionId, int challengeId) => _panel.FindRow(missionId, challengeId);

    public void ShowMissions() => _panel.ShowMissions();

    /// <summary>Called when the server has paid the mission's prize: lets it fly out of the safe.</summary>
    public void AwardBonus(QuillmarGoodsList goods) => _panel.AwardBonus(goods);
}
