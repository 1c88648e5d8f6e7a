using System.Reflection;

namespace Studio.Engine;

/// <summary>A method of a layout's class that a control calls, with a constant argument if the layout has one.</summary>
public sealed class LayoutCall : ITemplateRecord
{
    public Component? Target;
    public string Method = "";
    public string? Argument;
    private MethodInfo? _method;
    private object?[]? _arguments;

    internal static MethodInfo? FindMethod(Type type, string name)
    {
        for (var t = type; t is not null && t != typeof(Component); t = t.BaseType)
        {
            if (t.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
                .FirstOrDefault(m => m.Name == name && m.GetParameters().Length <= 1) is { } method)
            {
                return method;
            }
        }

        return null;
    }

    /// <summary>
    /// Calls the method with the constant argument or, without one, with the control's value if the method takes one. Returns the task of an async
    /// method; its exception is logged.
    /// </summary>
    public Task Invoke(object? value = null)
    {
        if (Target is not { IsDestroyed: false } target)
        {
            return Task.CompletedTask;
        }

        _method ??= FindMethod(target.GetType(), Method) ?? throw new MissingMethodException(target.GetType().Name, Method);
        var parameters = _method.GetParameters();
        if (parameters.Length == 0)
        {
            _arguments = [];
        }
        else if (Argument is not null)
        {
            _arguments ??= [new ValueReader(null, null).Read(Argument, parameters[0].ParameterType)];
        }
        else
        {
            _arguments = [value];
        }

        var log = target.App.Log;
        string path = target.Path;
        var task = _method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, _arguments, null) as Task ?? Task.CompletedTask;
        task.LogFailure(log, $"{path}.{Method}");
        return task;
    }
}
