namespace Kestrune.Client.Messaging;

/// <summary>The decisions that the message service has made for a trigger.</summary>
public sealed class IMSEvent
{
    /// <param name="id">The number of the trigger, as a text.</param>
    /// <param name="decisions">The decisions, in the order in which they are carried out.</param>
    public IMSEvent(string id, List<IMSDecision> decisions)
    {
        (Id, Decisions) = (id, decisions);
        foreach (var decision in decisions)
            decision.ImsEvent = this;
    }

    public string Id { get; }

    public List<IMSDecision> Decisions { get; }
}

/// <summary>A decision of the message service: one step of an event.</summary>
/// <param name="id">The number of the decision in <see cref="BgIMSConsts"/>.</param>
/// <param name="weight">How important the decision is to the service.</param>
/// <param name="values">The details of the decision.</param>
/// <param name="interactionZoneIds">The ids of the messages that the decision shows, in their order.</param>
public sealed class IMSDecision(int id, int weight, List<string> values, List<string> interactionZoneIds)
{
    public IMSEvent? ImsEvent { get; internal set; }

    public int Id => id;

    public int Weight => weight;

    public List<string> Values => values;

    public List<string> InteractionZoneIds => interactionZoneIds;

    public override string ToString() =>
        $"[IMSDecision: Id={id} values={string.Join(',', values)} iZones={string.Join(',', interactionZoneIds)}]";
}
