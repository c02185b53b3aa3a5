/*
 * Handles the server's verdict on a claim, whose type and status it reads from the message. A
 * status other than 0 goes to Refuse, which cleans up or shows the refusal, depending on the type.
 * Of the accepted claims, only the two for rating change the models here. The preloader is hidden
 * in either case, as the last step.
 */
namespace Kestrune.Client.Economy;

/// <summary>
/// The server's answer to the claim of a bonus. The bonus itself comes with an <see cref="AwardBonusCommand"/>.
/// </summary>
public class ClaimBonusCommand : CommandBase
{
    public const int BONUS_TYPE_IDX = 0;
    public const int BONUS_CLAIM_STATUS_IDX = 1;
    public const int BONUS_STATUS_OK = 0;

    public const int BONUS_TYPE_HOURLY = 2;
    public const int BONUS_TYPE_CODE = 4;
    public const int BONUS_TYPE_GIFT = 7;
    public const int BONUS_TYPE_FRIENDS = 11;
    public const int BONUS_TYPE_CONTEST = 12;
    public const int BONUS_TYPE_MISSION = 15;
    public const int BONUS_TYPE_RATE_US_STORE = 18;
    public const int BONUS_TYPE_RATE_US_SUPPORT = 19;
    public const int BONUS_TYPE_WELCOME_BACK = 20;
    public const int BONUS_TYPE_RACE = 21;

    public override string Code => "B3";

    private static BgPopupManager popups => Bg.C.popups;

    public override void Execute(MMessage message)
    {
        var type = message.GetInt(BONUS_TYPE_IDX);
        var status = message.GetInt(BONUS_CLAIM_STATUS_IDX);
        if (status != BONUS_STATUS_OK)
            Refuse(type, status);
        else if (type is BONUS_TYPE_RATE_US_STORE or BONUS_TYPE_RATE_US_SUPPORT)
            (Bg.M.player.rated, Bg.M.bonus.isEligibleForRateUsBonus) = (true, false);
        Bg.V.preloader.Hide();
    }

    private static void Refuse(int type, int status)
    {
        switch (type)
        {
            case BONUS_TYPE_HOURLY:
                Bg.Report("Server response you are not aligable to the bonus");
                // Resolves the waiting promise rather than rejecting it, so the error handler in
                // HourlyBonusView doesn't run. The lobby's view is therefore updated below, since
                // its button was disabled by the click.
                Bg.C.bonus.OnHourlyBonusAnswered();
                popups.Find<MegaBonusPopup>()?.OnRefused();
                if (Bg.V.lobby is { isDisplayed: true } lobby)
                    lobby.hourlyBonus.AwardBonus(false);
                break;
            // When openTableId is 1 or more, no case matches, and the refusal of a code shows
            // nothing here.
            case BONUS_TYPE_CODE when Bg.M.bonus.openTableId < 1:
                popups.ClosePopUp(Bg.C.bonus.EndBonusCode());
                Bg.C.bonus.Show(Refused(status), fifo: false);
                break;
            case BONUS_TYPE_GIFT:
                popups.ShowPopup(BonusCodePopup.Create(Refused(status)), removeCurrent: true, fifo: true);
                break;
            case BONUS_TYPE_RATE_US_STORE:
            case BONUS_TYPE_RATE_US_SUPPORT:
                // Drops the stored callback, so that ClaimAgain doesn't send the refused claim
                // once more after a login.
                Bg.C.bonus.OnClaimRefused();
                popups.ClosePopUp<RateUsPopup>();
                break;
            case BONUS_TYPE_CONTEST:
                popups.ClosePopUp();
                break;
        }
    }

    /// <summary>
    /// Sets only the status, as text: 3 becomes "3".
    /// </summary>
    private static BonusCodeModel Refused(int status) => new() { status = $"{status}" };
}
