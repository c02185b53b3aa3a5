/*
 * Keeps a code beside a list of parameters and lets the message itself be read as that list, so
 * the read extensions work on it directly.
 */
using System.Collections;

namespace Kestrune.Wire;

/// <summary>A message of the game socket: a two-character code and its parameters, known by their position.</summary>
public class MMessage : IReadOnlyList<Param>
{
    private string m_code;
    private List<Param> m_params = [];

    public MMessage(string code) => m_code = code;

    public string Code
    {
        get => m_code;
        set => m_code = value;
    }

    /// <summary>
    /// Hands out the list itself, through which the write extensions append. A list that is set is
    /// kept, not copied, so later changes to it show in the message.
    /// </summary>
    public List<Param> Params
    {
        get => m_params;
        set => m_params = value;
    }

    public int Count => m_params.Count;

    public Param this[int index] => m_params[index];

    public static string FormatList(IEnumerable<Param> items, string separator) => string.Join(separator, items);

    public IEnumerator<Param> GetEnumerator() => m_params.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public override string ToString() => $"[Message: code={m_code}, params={FormatList(m_params, ",")}]";
}
