namespace Kestrune.Client.Social;

/// <summary>Games against friends; none is open.</summary>
public class PlayWithFriendsController
{
    public bool isFeatureOpen { get; set; }
}
