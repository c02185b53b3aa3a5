using Kestrune.Client.Common.Models;

namespace Kestrune.Client.Features.Achievements;

/// <summary>A service of the platform that shows the player's achievements to others, such as a game centre.</summary>
public interface AchievementsAdaptor
{
    /// <summary>Tells the service how far the player is with an achievement.</summary>
    void UpdateAchievement(Achievement ac);
}

/// <summary>Stands in for the service on desktops, which have none: only logs what it would be told.</summary>
public sealed class EditorAchievementsAdaptor : AchievementsAdaptor
{
    public void UpdateAchievement(Achievement ac) => Bg.Report($"Achievement updated in Editor {ac.Name}");
}
