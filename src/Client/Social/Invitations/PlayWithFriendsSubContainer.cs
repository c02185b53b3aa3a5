namespace Kestrune.Client.Social;

/// <summary>What the popup of an invitation shows in one of its states.</summary>
public sealed class PlayWithFriendsSubContainer : Component
{
    /// <summary>Which of them.</summary>
    public PlayWithFriendsInvitaionPopup.PopupState state { get; set; }

    [field: FromView(nameof(title))]
    public TextField title { get; } = null!;

    [field: FromView(nameof(subTitle), Optional = true)]
    public TextField? subTitle { get; }

    [field: FromView(nameof(disclaimer), Optional = true)]
    public TextField? disclaimer { get; }

    [field: FromView(nameof(timer), Optional = true)]
    public TextField? timer { get; }

    [field: FromView(nameof(cancelButton), Optional = true)]
    public Button? cancelButton { get; }

    [field: FromView(nameof(backToMenuButton), Optional = true)]
    public Button? backToMenuButton { get; }

    [field: FromView(nameof(buttonsContainer), Optional = true)]
    public Node? buttonsContainer { get; }
}
