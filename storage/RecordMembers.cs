using System.Reflection;
using Newtonsoft.Json.Serialization;

namespace Tarvello.Storage;

/// <summary>
/// Reads and writes the members of records through their own methods. The usual ways make new code for each member, a thousand
/// times at every start, and that took longer than all reading.
/// </summary>
public class RecordMembers : DefaultContractResolver
{
    public static readonly RecordMembers Shared = new();

    protected override IValueProvider CreateMemberValueProvider(MemberInfo member) =>
        member is PropertyInfo { DeclaringType: { IsValueType: false } owner, PropertyType: { IsValueType: false } or { IsPrimitive: true } } property && property.GetIndexParameters().Length == 0
            ? ((Access)Activator.CreateInstance(typeof(Access<,>).MakeGenericType(owner, property.PropertyType))!).To(property)
            : new ReflectionValueProvider(member);

    /// <summary>Only what is named somewhere is compiled ahead; all records share it.</summary>
    private static Access[] CompiledAhead() =>
    [
        new Access<object, object>(), new Access<object, int>(), new Access<object, uint>(), new Access<object, long>(),
        new Access<object, ulong>(), new Access<object, float>(), new Access<object, double>(), new Access<object, bool>(),
    ];

    private abstract class Access
    {
        public abstract IValueProvider To(PropertyInfo property);
    }

    private sealed class Access<TOwner, TValue> : Access, IValueProvider where TOwner : class
    {
        private Func<TOwner, TValue?>? _get;
        private Action<TOwner, TValue?>? _set;

        public override IValueProvider To(PropertyInfo property)
        {
            _get = property.GetMethod?.CreateDelegate<Func<TOwner, TValue?>>();
            _set = property.SetMethod?.CreateDelegate<Action<TOwner, TValue?>>();
            return this;
        }

        public object? GetValue(object target) => _get!((TOwner)target);

        public void SetValue(object target, object? value) => _set!((TOwner)target, (TValue?)value);
    }
}
