namespace OrrisKit;

/// <summary>One named value of an analytics event; the value keeps its type on the way.</summary>
public sealed class Parameter
{
    public Parameter(string parameterName, string parameter) => (Name, Value) = (parameterName, parameter);

    public Parameter(string parameterName, long parameter) => (Name, Value) = (parameterName, parameter);

    public Parameter(string parameterName, double parameter) => (Name, Value) = (parameterName, parameter);

    public string Name { get; }

    public object Value { get; }

    public KeyValuePair<string, object> Param => new(Name, Value);
}
