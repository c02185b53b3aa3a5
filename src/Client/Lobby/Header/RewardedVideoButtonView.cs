namespace Kestrune.Client.Lobby;

/// <summary>A button that offers something for watching an advert. It is there only while an advert is ready.</summary>
public abstract class RewardedVideoButtonView : BannerButtonView
{
    [FromView]
    private readonly TextField _rewardedTxt = null!;

    /// <summary>The button's place among the banners of the message service, from <see cref="BgIMSConsts"/>.</summary>
    protected abstract string location { get; }

    protected override IMSInteractionZone? izone => Bg.C.ims.GetIZoneByLocation(location);

    protected override string artName => "clapper";

    protected override bool isOffered => Bg.M.lobby.showVideoButton;

    protected override void OnAdded()
    {
        base.OnAdded();
        _rewardedTxt.SetTextMapping("rewarded btn title");
        listeners.Add(Bg.M.lobby, nameof(LobbyModel.onShowVideoBtnUpdate), UpdateView);
    }
}

/// <summary>The button for an advert among the lobby's offers.</summary>
public sealed class LobbyVideoButtonView : RewardedVideoButtonView
{
    protected override string location => BgIMSConsts.BANNER_HEADER_VIDEO_BUTTON;
}

/// <summary>The button for an advert beside the piggy bank.</summary>
public sealed class PiggyVideoButtonView : RewardedVideoButtonView
{
    protected override string location => BgIMSConsts.BANNER_PIGGY_VIDEO_BUTTON;
}
