namespace Kestrune.Client.Economy;

/// <summary>Hourly and other bonuses; none is ready.</summary>
public class BonusController
{
    private const int CodeBonus = 4;

    /// <summary>Asks the server what the player's bonus code brings. A code is sent once.</summary>
    public void SendBonusCode()
    {
        var code = SafeText.Clean(Bg.M.player.bonusCode);
        Bg.C.comms.Send(QuillmarMessages.Create("B3", CodeBonus, QuillmarMessages.Group(), code));
        Bg.M.player.bonusCode = "";
    }
}
