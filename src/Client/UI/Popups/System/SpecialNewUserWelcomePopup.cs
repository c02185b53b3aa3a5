namespace Kestrune.Client.UI;

/// <summary>A greeting that this client doesn't give.</summary>
public static class SpecialNewUserWelcomePopup
{
    public static BgPopupBase? Create(Node? parent = null) => null;
}
