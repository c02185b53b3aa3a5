using System.Reflection;

namespace Kestrune.Client.Debug;

/// <summary>Marks a method of a <see cref="MockComms"/> as the answer to all requests of one code.</summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class AnswerAttribute(string code) : Attribute
{
    public string Code => code;
}

/// <summary>
/// Answers a feature's requests in place of the server. Each method with an <see cref="AnswerAttribute"/> returns the values of
/// an answer, or null for no answer. It may have a parameter for the request.
/// </summary>
public abstract class MockComms
{
    private readonly Dictionary<string, MethodInfo> _answers;

    protected MockComms() =>
        _answers = (
            from method in GetType()
                .GetMethods(BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
            from mark in method.GetCustomAttributes<AnswerAttribute>()
            select (mark.Code, method)
        ).ToDictionary();

    /// <summary>Answers a request in the next frame. False when the mock has no answer for the request's code.</summary>
    public bool Take(MMessage request)
    {
        if (!_answers.TryGetValue(request.Code, out var method))
            return false;
        FrameHooks.OnEnterFrame(() =>
        {
            object[] arguments = method.GetParameters().Length == 0 ? [] : [request];
            if (method.Invoke(this, BindingFlags.DoNotWrapExceptions, null, arguments, null) is object?[] values)
                Send(request.Code, values);
        });
        return true;
    }

    /// <summary>Lets the client receive a message, as if the server had sent it.</summary>
    protected static void Send(string code, params object?[] values) =>
        Bg.C.commander.ExecuteCommand(QuillmarMessages.Create(code, values));
}
