namespace Kestrune.Client.Social;

/// <summary>
/// Shows its node only on servers to which friends can come, or only on the others, such as the one that the program runs for its
/// player alone.
/// </summary>
public sealed class ShownIfFriends : Component
{
    /// <summary>Whether the node is for servers to which friends can come.</summary>
    public bool canCome { get; set; } = true;

    protected override void OnCreate() => Node.Active = Bg.C.playWithFriends.isFeatureOpen == canCome;
}
