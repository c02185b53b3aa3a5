namespace Kestrune.LocalServer;

/// <summary>Builds long messages from values and their positions. Positions without a value stay empty.</summary>
public static class Positions
{
    public static object[] Fill(Dictionary<int, object> values)
    {
        var filled = Enumerable.Repeat<object>("", values.Keys.Max() + 1).ToArray();
        foreach (var (position, value) in values)
            filled[position] = value;
        return filled;
    }
}
