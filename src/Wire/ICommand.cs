namespace Kestrune.Wire;

/// <summary>A class that sends or handles the messages of one code.</summary>
public interface ICommand
{
    string Code { get; }
}
