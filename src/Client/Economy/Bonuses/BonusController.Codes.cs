namespace Kestrune.Client.Economy;

/// <summary>
/// Asks the server about the bonus codes of links, and shows in the lobby what they have brought. Only one code is asked about
/// at a time, so that each answer belongs to this code.
/// </summary>
public partial class BonusController
{
    /// <summary>The bonus codes of links about which the server hasn't been asked, in the order of the links.</summary>
    private readonly Queue<string> _newCodes = new();

    /// <summary>The popup that offers the bonus for the player's bonus code; null when the server hasn't offered it.</summary>
    private BonusCodePopup? _offer;

    /// <summary>Whether the bonus for the player's bonus code was claimed, and the server hasn't answered.</summary>
    private bool _isCodeClaimed;

    private static PlayerModel Player => Bg.M.player;

    /// <summary>Whether the player sees the lobby, and not the tutorial, which covers it.</summary>
    private static bool IsInLobby => Bg.V.lobby is { isDisplayed: true } && !Bg.V.schoolingLayer.Active;

    /// <summary>
    /// Keeps the bonus code of the latest link, which that of the next link would replace. A code that is kept already isn't kept
    /// twice.
    /// </summary>
    public void KeepBonusCode()
    {
        var code = Player.bonusCode;
        Player.bonusCode = "";
        if (code != "" && code != Player.bonusCodeSent && !_newCodes.Contains(code))
            _newCodes.Enqueue(code);
    }

    /// <summary>
    /// Chooses the bonus code about which the server is asked: the last one until it was answered, then that of a new link.
    /// </summary>
    /// <returns>The code; empty for none.</returns>
    public string TakeBonusCode()
    {
        KeepBonusCode();
        if (Player.bonusCodeSent == "" && _newCodes.TryDequeue(out var code))
            Player.bonusCodeSent = code;
        Bonus.bonusCodeData = null;
        return Player.bonusCodeSent;
    }

    /// <summary>
    /// Claims the bonus for the bonus code of a new link. The code waits until the server has answered about the last one, and
    /// until the end of a game, since a popup with the answer would cover the board.
    /// </summary>
    public void SendNewBonusCode()
    {
        if (Player is { bonusCodeSent: "", userLogedIn: true } && !Bg.V.HasGame() && TakeBonusCode() != "")
            SendBonusCode();
    }

    /// <summary>Claims the bonus for the bonus code about which the server was asked last.</summary>
    public void SendBonusCode() =>
        _isCodeClaimed = Bg.C.comms.Send(
            BgMessages.Create<ClaimBonusCommand>(
                ClaimBonusCommand.BONUS_TYPE_CODE,
                QuillmarMessages.Group(),
                SafeText.Clean(Player.bonusCodeSent)
            )
        );

    /// <summary>
    /// Called after a login, when the server offers or refuses the bonus for the login's bonus code, or tells of a new purse.
    /// </summary>
    public void OnLoginBonus(BonusCodeModel answer)
    {
        if (answer.isOkStatus)
        {
            (Bonus.bonusCodeData, _isCodeClaimed) = (answer, false);
            if (IsInLobby)
                Bg.C.popups.AddPopUp(CreateOffer(answer), fifo: true);
            return;
        }
        // If only the answer to the claim was lost, the player has the coins already.
        var isPaid = _isCodeClaimed && answer.status == BonusCodeModel.BONUS_STATUS_ALLREADY_CLAIMED;
        // A link's code may have the same name as the purse, which is never refused.
        if (answer.isErrorState || answer.code != BonusCodeModel.NEW_PURSE)
            Bg.C.popups.ClosePopUp(EndBonusCode());
        if (!isPaid)
            Show(answer, fifo: true);
    }

    /// <summary>
    /// Creates the popup that offers the bonus for the player's bonus code. An earlier offer, which a purchase may have kept open
    /// over a login, closes.
    /// </summary>
    public BonusCodePopup CreateOffer(BonusCodeModel bonus)
    {
        Bg.C.popups.ClosePopUp(_offer);
        return _offer = BonusCodePopup.Create(bonus);
    }

    /// <summary>Creates the popup for a bonus of <see cref="BonusModel.codesForLobby"/>, which keeps it until the player has seen it.</summary>
    public static BonusCodePopup CreateNews(BonusCodeModel bonus) =>
        BonusCodePopup.Create(bonus).Tells(() => Bonus.codesForLobby.Remove(bonus));

    /// <summary>
    /// Forgets the player's bonus code, which the server has paid or refused, and goes on with that of a new link.
    /// </summary>
    /// <returns>The popup that has offered the bonus; null if there was none.</returns>
    public BonusCodePopup? EndBonusCode()
    {
        KeepBonusCode();
        var offer = _offer;
        (Player.bonusCodeSent, Bonus.bonusCodeData, _offer, _isCodeClaimed) = ("", null, null, false);
        SendNewBonusCode();
        return offer;
    }

    /// <summary>Shows a bonus that the server has paid or refused, at the latest when the player is back in the lobby.</summary>
    public void Show(BonusCodeModel bonus, bool fifo)
    {
        if (!bonus.isErrorState)
            bonus.PutOnShow();
        Bonus.codesForLobby.Add(bonus);
        if (IsInLobby)
            Bg.C.popups.AddPopUp(CreateNews(bonus), fifo);
    }
}
