namespace Kestrune.Client.Features.Framework;

/// <summary>Loads the pictures of competitors, and keeps them.</summary>
public sealed class CompetitorPictures
{
    private readonly Dictionary<(string, string), AnonymusUserModel> _competitorsModels = [];

    /// <summary>Loads a competitor's picture and calls back once: with null when there is none or it can't be loaded.</summary>
    public void Get(string fbId, string avatarId, Action<Sprite?> onLoaded)
    {
        if (!_competitorsModels.TryGetValue((fbId, avatarId), out var competitor))
            _competitorsModels[(fbId, avatarId)] = competitor = new(fbId, avatarId);
        competitor.GetProfilePicture(onLoaded);
    }
}
