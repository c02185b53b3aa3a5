namespace Kestrune.Client.Messaging;

/// <summary>What a button of a message does.</summary>
/// <param name="id">One of the actions of <see cref="BgIMSConsts"/>.</param>
/// <param name="value">What it needs to know.</param>
public sealed class IMSAction(int id, IMSActionValue? value)
{
    public int Id => id;

    public IMSActionValue? Value => value;

    public override string ToString() => $"ID: {id}\nValues: {value}";
}

/// <param name="Value">The id of a package, table or room, or whatever else the action is about.</param>
/// <param name="ExternalPackageId">A package's name at the store that takes the money.</param>
/// <param name="ExtraData">Goes back to the service.</param>
/// <param name="PlanId">The plan of a feature.</param>
public sealed record IMSActionValue(
    string Value = "",
    string ExternalPackageId = "",
    string ExtraData = "",
    int PlanId = 0
)
{
    public override string ToString() =>
        $"ExtPackageID: {ExternalPackageId}, extraData: {ExtraData},  value: {Value}, planId: {PlanId}";
}
