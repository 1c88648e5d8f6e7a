using Google.Protobuf.Reflection;

namespace Studio.Game;

/// <summary>What is listed under a tag has the component that the tag stands for, and the other way round.</summary>
public sealed class TagComponents : ContentRule
{
    private static readonly Dictionary<EntityTag, FieldDescriptor> _components = FindComponents();

    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts)
    {
        foreach (var template in content.Templates)
        {
            foreach (var (tag, component) in _components)
            {
                bool isTagged = template.Tags.Contains(tag);
                bool hasComponent = component.Accessor.GetValue(template.Components) != null;
                if (isTagged && !hasComponent)
                {
                    yield return Problem(content, template, $"The tag {tag} needs the component {component.Name}", "tags");
                }

                // The component "feature" also closes what is no feature of its own, such as an advert.
                else if (hasComponent && !isTagged && tag != EntityTag.Feature)
                {
                    yield return Problem(content, template, $"The component {component.Name} is only found with the tag {tag}", "components", component.Name);
                }
            }
        }
    }

    /// <summary>A tag and its component have one name, written in two ways.</summary>
    private static Dictionary<EntityTag, FieldDescriptor> FindComponents()
    {
        var components = ComponentSet.Descriptor.Fields.InDeclarationOrder().ToDictionary(field => field.Name.Replace("_", ""));
        return Enum.GetValues<EntityTag>()
            .Where(tag => components.ContainsKey(tag.ToString().ToLowerInvariant()))
            .ToDictionary(tag => tag, tag => components[tag.ToString().ToLowerInvariant()]);
    }
}
