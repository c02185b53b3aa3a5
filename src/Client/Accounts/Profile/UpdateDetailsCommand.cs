/*
 * Finishes the change that AvatarShopPopup began: the shop puts the chosen name and picture into
 * the player model before it sends, and Execute turns them into the nickname and profile picture
 * only on status 0.
 */
namespace Kestrune.Client.Accounts;

/// <summary>The answer to a change of the player's name or picture: whether the server accepts it.</summary>
public class UpdateDetailsCommand : CommandBase
{
    public const int STATUS_IDX = 0;
    public const int STATUS_OK = 0;

    public override string Code => "L4";

    public override void Execute(MMessage message)
    {
        var status = message.GetInt(STATUS_IDX);
        if (status == STATUS_OK)
        {
            Bg.M.player.profilePicture = Bg.M.player.selectedAvatarBitmap;
            Bg.M.player.nickname = Bg.M.player.selectedNickName;
        }
        // The cast relies on equal numbers in both types: status 2 becomes OFFENSIVE_WORD.
        if (Bg.C.popups.GetActivePopup<AvatarShopPopup>() is { } shop)
            shop.ShowMessageView((AvatarShopPopup.Status)status);
        else if (status != STATUS_OK)
            Bg.C.popups.AddPopUp(MessagePopup.Create(Bg.M.text.GetText("please try another name")), fifo: true);
    }
}
