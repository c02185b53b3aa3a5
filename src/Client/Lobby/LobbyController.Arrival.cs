namespace Kestrune.Client.Lobby;

/// <summary>What the player sees first when the lobby comes into view.</summary>
public partial class LobbyController
{
    private const int BackToLobbyTrigger = 11;
    private const int GemsExchangeTrigger = 42;

    /// <param name="postGameData">What the player chose at the end of a game; null when he comes from elsewhere.</param>
    public void OnLobbyAdded(SummaryPopupBase.PostGameData? postGameData)
    {
        var wishes = postGameData?.exitActions ?? [];
        Bg.Report($"OnLobbyAdded returningFromGame:{postGameData != null} postGameData:{string.Join(',', wishes)}");
        // One step at a time: each popup waits until the one before it has been closed.
        var queue = Bg.V.GetLobbyQueue();
        queue.ClearCommandQueue();
        if (wishes.Contains(SummaryPopupBase.PostGameAction.BuyCoins))
            queue.AddCommand("ShowCashier", Bg.C.ims.ShowCashier);
        if (wishes.Contains(SummaryPopupBase.PostGameAction.GemsInsufficient))
            queue.AddCommand("ShowGemsInsuff", () => Bg.C.ims.TriggerEvent(GemsExchangeTrigger));
        ForgetNewContent();
        ShowBonusCode();
        if (postGameData != null)
            queue.AddCommand("TriggerImsBackToLobby", () => Bg.C.ims.TriggerEvent(BackToLobbyTrigger, true));
        else
            WelcomeOnce();
    }

    /// <summary>Once a connection, the messages of the login are shown.</summary>
    private void WelcomeOnce()
    {
        if (IsPromoLoginEventFired)
            return;
        IsPromoLoginEventFired = true;
        Bg.C.ims.RequestEventData(BgIMSController.IMS_LOGIN_EVENT_ID)
            .Then(() => Bg.C.ims.TriggerEvent(BgIMSController.IMS_LOGIN_EVENT_ID))
            .Catch(error => Bg.ReportError($"IMS_LOGIN_EVENT_ID failed. error:{error.Message}"));
    }

    /// <summary>What the player's code is worth came before there was a lobby to say it in.</summary>
    private static void ShowBonusCode()
    {
        if (!Bg.M.lobby.showAwardBonus)
            return;
        Bg.M.lobby.showAwardBonus = false;
        if (Bg.M.bonus.bonusCodeData is { } code)
            Bg.C.popups.AddPopUp(BonusCodePopup.Create(code), fifo: true);
    }

    /// <summary>A table that opened shows it itself; it is announced only at the first arrival after that.</summary>
    private static void ForgetNewContent()
    {
        var levelUp = Bg.M.levelUp;
        if (levelUp is { isNewContentUnlocked: true, newgameRequest: false })
            levelUp.isNewContentUnlocked = false;
    }
}
