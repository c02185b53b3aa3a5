using System.Collections;

namespace Kestrune.Wire;

/// <summary>A parameter that holds an ordered list of further parameters.</summary>
public class CompositeParam : Param, IReadOnlyList<Param>
{
    private List<Param> m_params = [];

    public override string Value => "";

    public List<Param> Params
    {
        get => m_params;
        set => m_params = value;
    }

    public int Count => m_params.Count;

    public Param this[int index] => m_params[index];

    public void AddValueParam(string? value) => m_params.Add(new SimpleParam(value));

    public void AddValueParam(int value) => m_params.Add(new SimpleParam(value));

    public void Add(int value) => AddValueParam(value);

    public void AddParam(Param param) => m_params.Add(param);

    /// <summary>Makes this composite share the parameter list of another one: a change to either then shows in both.</summary>
    public void SetParamsInternal(CompositeParam other) => m_params = other.m_params;

    public static string FormatList(IEnumerable<Param> items, string separator) => string.Join(separator, items);

    public IEnumerator<Param> GetEnumerator() => m_params.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public override string ToString() => $"{{{FormatList(m_params, ",")}}}";
}
