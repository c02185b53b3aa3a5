namespace Kestrune.Client.Core;

/// <summary>Invitations between friends.</summary>
public class PlayWithFriendsModel { }
