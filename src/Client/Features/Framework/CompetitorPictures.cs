namespace Kestrune.Client.Features.Framework;

/// <summary>The pictures of competitors of whom nothing but two ids is known. Each is loaded once.</summary>
public sealed class CompetitorPictures
{
    private readonly Dictionary<(string, string), AnonymusUserModel> _competitorsModels = [];

    /// <summary>Calls back once, with none when there is no picture to be had.</summary>
    public void Get(string fbId, string avatarId, Action<Sprite?> onLoaded)
    {
        if (!_competitorsModels.TryGetValue((fbId, avatarId), out var competitor))
            _competitorsModels[(fbId, avatarId)] = competitor = new(fbId, avatarId);
        competitor.GetProfilePicture(onLoaded);
    }
}
