namespace Kestrune.Client.Social;

/// <summary>The part of the invitation's popup that is visible in one of its states.</summary>
public sealed class PlayWithFriendsSubContainer : Component
{
    /// <summary>The state in which this part of the popup is visible.</summary>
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
