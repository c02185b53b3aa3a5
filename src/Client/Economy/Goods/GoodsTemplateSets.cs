namespace Kestrune.Client.Economy;

/// <summary>The looks of goods in a legend, which lists what each symbol or chest is worth.</summary>
public class GachaLegendGoodsTemplates : GoodsTemplates
{
    public override SceneObjectRef? coinsTemplate => Get("Gacha_Coins_Legend");

    public override SceneObjectRef? voucherTemplate => Get("Gacha_Voucher_Legend");

    public override SceneObjectRef? packTemplate => Get("Picker_Pack_Tier");

    public override SceneObjectRef? hammerTemplate => Get("Picker_Hammer_Tier");

    public override SceneObjectRef? monopolyRollsTemplate => Get("Picker_MR_Tier");

    public override SceneObjectRef? topicalHeartTemplate => Get("Legend_TopicalHeart");

    public override SceneObjectRef? simpleGoodTemplate => Get("Picker_Simple_Tier");
}

/// <summary>The looks of goods in the legend of the topical event, where they have no amounts.</summary>
public class TopicalLegendGoodsTemplates : GachaLegendGoodsTemplates
{
    public override SceneObjectRef? simpleGoodTemplate => Get("SimpleGood_Topical");

    public override bool showQuantity => false;
}

/// <summary>The looks of goods on the wheel of the dice board.</summary>
public class MonopolyWheelGoodsTemplates : GoodsTemplates
{
    public override SceneObjectRef? coinsTemplate => Get("Gacha_Coins_Legend");

    public override SceneObjectRef? voucherTemplate => Get("Picker_Voucher_Tier");

    public override SceneObjectRef? packTemplate => Get("Picker_Pack_Tier");

    public override SceneObjectRef? hammerTemplate => Get("Picker_Hammer_Tier");

    public override SceneObjectRef? monopolyRollsTemplate => Get("Picker_MR_Tier");

    public override SceneObjectRef? simpleGoodTemplate => Get("Picker_Simple_Tier");

    public override bool showQuantity => false;
}

/// <summary>The looks of collected prizes on the dice board.</summary>
public class MonopolyCollectionGoodsTemplates : GoodsTemplates
{
    public override SceneObjectRef? coinsTemplate => Get("Monopoly_Coins_Tier");

    public override SceneObjectRef? voucherTemplate => Get("Picker_Voucher_Tier");

    public override SceneObjectRef? packTemplate => Get("Picker_Pack_Tier");

    public override SceneObjectRef? hammerTemplate => Get("Picker_Hammer_Tier");

    public override SceneObjectRef? monopolyRollsTemplate => Get("Picker_MR_Tier");

    public override SceneObjectRef? simpleGoodTemplate => Get("Picker_Simple_Tier");

    public override SceneObjectRef? inGameBoosterTemplate => Get("Picker_InGameBoosters_Tier");
}

/// <summary>The looks of goods for the small jackpot of the picker. The piggy bank and others use them, too.</summary>
public class PickerMinijackpotGoodsTemplates : GoodsTemplates
{
    public override SceneObjectRef? coinsTemplate => Get("Picker_Coins_MJ");

    public override SceneObjectRef? voucherTemplate => Get("Picker_Voucher_MJ");

    public override SceneObjectRef? packTemplate => Get("Picker_Pack_MJ");

    public override SceneObjectRef? heartsTemplate => Get("Picker_Simple_MJ");

    public override SceneObjectRef? hammerTemplate => Get("Picker_Hammer_MJ");

    public override SceneObjectRef? monopolyRollsTemplate => Get("Picker_MR_MJ");

    public override SceneObjectRef? simpleGoodTemplate => Get("Picker_Simple_MJ");
}

/// <summary>The looks of goods on the plate that celebrates a great moment.</summary>
public sealed class GreatPrizeTemplates : PickerMinijackpotGoodsTemplates
{
    public override SceneObjectRef? coinsTemplate => Get("Coins_Won");

    public override SceneObjectRef? heartsTemplate => Get("SimpleGood_Won");

    public override SceneObjectRef? simpleGoodTemplate => Get("SimpleGood_Won");
}

/// <summary>The looks of goods for the grand prize of the picker's plan. Other features build on them.</summary>
public class PickerPlanGoodsTemplates : GoodsTemplates
{
    public override SceneObjectRef? coinsTemplate => Get("Picker_Coins_Plan");

    public override SceneObjectRef? voucherTemplate => Get("Picker_Voucher_Plan");

    public override SceneObjectRef? packTemplate => Get("Picker_Pack_Plan");

    public override SceneObjectRef? heartsTemplate => Get("Picker_Simple_Plan");

    public override SceneObjectRef? hammerTemplate => Get("Picker_Hammer_Plan");

    public override SceneObjectRef? monopolyRollsTemplate => Get("Picker_MR_Plan");

    public override SceneObjectRef? simpleGoodTemplate => Get("Picker_Simple_Plan");

    public override SceneObjectRef? inGameBoosterTemplate => Get("Picker_InGameBoosters_Tier");
}

/// <summary>The looks of goods for the prize of one of the picker's tiers.</summary>
public class PickerTierGoodsTemplate : GoodsTemplates
{
    public override SceneObjectRef? coinsTemplate => Get("Picker_Coins_Tier");

    public override SceneObjectRef? voucherTemplate => Get("Picker_Voucher_Tier");

    public override SceneObjectRef? packTemplate => Get("Picker_Pack_Tier");

    public override SceneObjectRef? heartsTemplate => Get("Picker_Simple_Tier");

    public override SceneObjectRef? hammerTemplate => Get("Picker_Hammer_Tier");

    public override SceneObjectRef? monopolyRollsTemplate => Get("Picker_MR_Tier");

    public override SceneObjectRef? simpleGoodTemplate => Get("Picker_Simple_Tier");

    public override SceneObjectRef? inGameBoosterTemplate => Get("Picker_InGameBoosters_Tier");
}

/// <summary>The looks of goods that a snake of the picker holds.</summary>
public class PickerSnakeGoodsTemplate : GoodsTemplates
{
    public override SceneObjectRef? coinsTemplate => Get("Picker_Coins_Snake");

    public override SceneObjectRef? simpleGoodTemplate => Get("Picker_Simple_Tier");
}

/// <summary>The looks of collected prizes in the picker.</summary>
public class PickerCollectionGoodsTemplate : GoodsTemplates
{
    public override SceneObjectRef? coinsTemplate => Get("Picker_Coins_Collection");

    public override SceneObjectRef? simpleGoodTemplate => Get("SimpleGood_Minigame");
}

/// <summary>The looks of goods in an opened box of the picker.</summary>
public class PickerBoxGoodsTemplate : GoodsTemplates
{
    public override SceneObjectRef? simpleGoodTemplate => Get("SimpleGood_Normal");
}

/// <summary>The looks of goods in a row where all items are equally high, coins included.</summary>
public class PromotionGoodsTemplates_OneSizeWithCoins : GoodsTemplates
{
    public override SceneObjectRef? coinsTemplate => Get("Coins_OneSize");

    public override SceneObjectRef? voucherTemplate => Get("Voucher_OneSize");

    public override SceneObjectRef? packTemplate => Get("Pack_OneSize");

    public override SceneObjectRef? hammerTemplate => Get("Hammer_OneSize");

    public override SceneObjectRef? monopolyRollsTemplate => Get("MR_OneSize");
}

/// <summary>The looks of goods in a row of equally high items, where the coins are shown elsewhere.</summary>
public class PromotionGoodsTemplates_OneSizeWithoutCoins : PromotionGoodsTemplates_OneSizeWithCoins
{
    public override SceneObjectRef? coinsTemplate => null;
}

/// <summary>The looks of goods in a low row, where the coins are shown elsewhere.</summary>
public class OfferedGoodsTemplates : PromotionGoodsTemplates_OneSizeWithoutCoins
{
    public override SceneObjectRef? packTemplate => Get("Pack_Offered");

    public override SceneObjectRef? simpleGoodTemplate => Get("SimpleGood_Offered");
}

/// <summary>The looks of goods in a row of equally high items, where the coins are a text.</summary>
public class PromotionGoodsTemplates_OneSizeCoinsText : PromotionGoodsTemplates_OneSizeWithCoins
{
    public override SceneObjectRef? coinsTemplate => null;

    public override SceneObjectRef? voucherTemplate => Get("Voucher_Offered");
}

/// <summary>The looks of goods that were just bought, where the coins are a text.</summary>
public sealed class BoughtGoodsTemplates : PromotionGoodsTemplates_OneSizeCoinsText
{
    public override SceneObjectRef? voucherTemplate => Get("Voucher_Bought");
}

/// <summary>The looks of goods in a row of equally high items, with room for all digits of the coins.</summary>
public class PromotionGoodsTemplates_OneSizeLongCoins : PromotionGoodsTemplates_OneSizeWithCoins
{
    public override SceneObjectRef? coinsTemplate => Get("Coins_Long");
}
