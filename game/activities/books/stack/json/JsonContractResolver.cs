using System.Reflection;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Zerin.JsonServices.V1.Core;

/// <summary>ActivityId is called activity_id.</summary>
public sealed class JsonContractResolver : DefaultContractResolver
{
    protected override JsonProperty CreateProperty(MemberInfo member, MemberSerialization memberSerialization)
    {
        var property = base.CreateProperty(member, memberSerialization);
        property.Ignored |= Attribute.IsDefined(member, typeof(Attributes.JsonIgnoreAttribute)); // Also what an overridden member has.
        return property;
    }

    protected override string ResolvePropertyName(string propertyName)
    {
        var name = new StringBuilder();
        for (var i = 0; i < propertyName.Length; i++)
        {
            var letter = propertyName[i];
            if (i == 0 && !char.IsLetter(letter))
            {
                continue;
            }

            if (i > 0 && char.IsUpper(letter))
            {
                name.Append('_');
            }

            name.Append(char.ToLowerInvariant(letter));
        }

        return name.ToString();
    }
}
