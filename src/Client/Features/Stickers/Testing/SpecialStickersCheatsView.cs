/*
 * Ties the controls of the cheat page to the static methods of SpecialStickersTester and holds no
 * state of its own. Cheats that need a number join a button and an input through IntCheatCommand,
 * while the others hang on a button alone.
 */
namespace Kestrune.Client.Features.Stickers;

/// <summary>The page with cheats for the special stickers.</summary>
public sealed class SpecialStickersCheatsView : BaseCheatsView<BgSpecialStickersController>
{
    protected override void Init()
    {
        IntCheatCommand(
            AddButton("_setDuplicationProgress"),
            AddInput("_inputDuplicationProgress"),
            SpecialStickersTester.SetDuplicationBarProgress
        );
        IntCheatCommand(
            AddButton("_setPicksBalance"),
            AddInput("_inputPicksBalance"),
            SpecialStickersTester.SetPickersBalance
        );
        // While TestSpecialStickersComms answers, this cheat throws NeedsServerException, as do
        // those for the tier, its sticker and the almost complete plan.
        IntCheatCommand(
            AddButton("_setInGameItemsBalance"),
            AddInput("_inputInGameItemsBalance"),
            SpecialStickersTester.SetInGameItemsBalance
        );
        IntCheatCommand(AddButton("_setTierButton"), AddInput("_inputSetTier"), SpecialStickersTester.SetLoungeTier);
        IntCheatCommand(
            AddButton("_setTierStickerButton"),
            AddInput("_inputSetTierSticker"),
            SpecialStickersTester.SetLoungeTierSticker
        );
        AddButton("_btnPurgePlan", SpecialStickersTester.PurgePlan);
        // Besides clearing the stored list, this unlocks the doors, through
        // LockDoorsForFtue(false).
        AddButton("_resetFtueData", SpecialStickersTester.ResetStickersFtuePrefs);
        AddButton("_openPopup", SpecialStickersTester.OpenPopup);
        AddButton("_almostCompleteTier", SpecialStickersTester.AlmostCompleteLoungeTier);
        AddButton("_almostCompletePlan", SpecialStickersTester.AlmostCompleteLoungePlan);
        AddButton("_closePopup", SpecialStickersTester.ClosePopup);
    }
}
