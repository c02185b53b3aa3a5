using System.Globalization;

namespace Kestrune.Wire;

/// <summary>A parameter that holds a text; numbers are held as their decimal text.</summary>
public class SimpleParam : Param
{
    private readonly string? m_value;

    public SimpleParam(string? value) => m_value = value;

    public SimpleParam(int value) => m_value = value.ToString(CultureInfo.InvariantCulture);

    public SimpleParam(long value) => m_value = value.ToString(CultureInfo.InvariantCulture);

    public override string? Value => m_value;

    public override string ToString() => m_value ?? "";
}
