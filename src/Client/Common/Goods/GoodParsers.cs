namespace Kestrune.Client.Common;

/// <summary>For each kind of goods, an instance that reads goods of that kind from messages and JSON.</summary>
internal static class GoodParsers
{
    public const string FLAG_MGAP = GoodMGAP.CODE;
    public const string FLAG_ADHOC_PURCHASING_MISSION = GoodStamp.CODE;

    private static readonly Dictionary<string, QuillmarGood> Kinds = typeof(QuillmarGood)
        .Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(QuillmarGood)) && !type.IsAbstract)
        .Select(Create)
        .ToDictionary(good => good.TypeCode);

    public static IReadOnlyDictionary<string, QuillmarGood> All => Kinds;

    /// <summary>Sets a flag of the list if the code is one of the two that only mark a purchase.</summary>
    public static void SetFlags(string typeCode, QuillmarGoodsList list)
    {
        list.MGAP |= typeCode == FLAG_MGAP;
        list.PurchaseMission |= typeCode == FLAG_ADHOC_PURCHASING_MISSION;
    }

    private static QuillmarGood Create(Type type)
    {
        var constructor = type.GetConstructors().Single();
        return (QuillmarGood)constructor.Invoke([.. constructor.GetParameters().Select(value => value.DefaultValue)]);
    }
}
