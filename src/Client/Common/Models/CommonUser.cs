/*
 * Holds a player's balance and level progress behind private setters, so that outside code changes
 * them through methods that store first and then raise an event. The other settable properties
 * raise nothing. Handlers run before the changing method returns, even if the value is the same as
 * before.
 */
namespace Kestrune.Client.Common.Models;

/// <summary>A player's data in the form that several games share.</summary>
public class CommonUser
{
    /// <summary>Whether the player has bought anything.</summary>
    public enum UserType
    {
        NonPaying = 1,
        Paying = 2,
    }

    /// <summary>Whether the player's account is banned from something.</summary>
    public enum AccountStatus
    {
        BanFromLogin = 0,
        Active = 1,
        BanFromPurchase = 2,
        WarnBeforeBan = 3,
    }

    public event Action? OnXPChange;

    public event Action? OnBalanceChange;

    public long m_user_id { get; set; }

    public long m_coins_balance { get; private set; }

    public long m_xp_in_level { get; private set; }

    public int m_level { get; private set; }

    public long m_total_xp_in_level { get; private set; }

    public string m_country { get; set; } = "";

    public bool m_send_match_history { get; set; }

    public UserType m_user_type { get; set; } = UserType.NonPaying;

    public int m_uvs_level { get; set; }

    public int m_activity_level { get; set; }

    public int m_days_from_reg { get; set; }

    public AccountStatus m_account_status { get; set; } = AccountStatus.Active;

    /// <summary>
    /// False on a new object, whose m_level is 0; SetLevel(1, 500, 0) makes it true.
    /// </summary>
    public bool NeverPlayed => m_level == 1 && m_xp_in_level == 0;

    public void SetCoins(long coins)
    {
        m_coins_balance = coins;
        OnBalanceChange?.Invoke();
    }

    /// <summary>
    /// Goes through SetCoins, so OnBalanceChange is raised here too; a delta of -30 turns 100 into
    /// 70.
    /// </summary>
    public void Add_Coins(long delta) => SetCoins(m_coins_balance + delta);

    public void SetLevel(int level, long totalXpInLevel, long xpInLevel)
    {
        (m_level, m_total_xp_in_level) = (level, totalXpInLevel);
        // Comes last because it raises OnXPChange, whose handlers must find the new level and
        // total already stored.
        SetXPInLevel(xpInLevel);
    }

    public void SetXPInLevel(long xp)
    {
        m_xp_in_level = xp;
        OnXPChange?.Invoke();
    }
}
