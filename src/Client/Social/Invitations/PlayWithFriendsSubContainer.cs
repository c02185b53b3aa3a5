namespace Kestrune.Client.Social;

/// <summary>What the popup of an invitation shows in one of its states.</summary>
public sealed class PlayWithFriendsSubContainer : Component
{
    /// <summary>The state of the popup to which this container belongs.</summary>
    public PlayWithFriendsInvitaionPopup.PopupState state { get; set; }

    [field: FromView]
    public TextField title { get; } = null!;

    [field: FromView(Optional = true)]
    public TextField? subTitle { get; }

    [field: FromView(Optional = true)]
    public TextField? disclaimer { get; }

    [field: FromView(Optional = true)]
    public TextField? timer { get; }

    [field: FromView(Optional = true)]
    public Button? cancelButton { get; }

    [field: FromView(Optional = true)]
    public Button? backToMenuButton { get; }

    [field: FromView(Optional = true)]
    public Node? buttonsContainer { get; }
}
