using Google.Protobuf.Reflection;

namespace Studio.Game;

/// <summary>Checks that templates with a tag have the matching component, and vice versa.</summary>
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

                // The feature component is also used to lock templates that aren't features, such as adverts.
                else if (hasComponent && !isTagged && tag != EntityTag.Feature)
                {
                    yield return Problem(content, template, $"The component {component.Name} needs the tag {tag}", "components", component.Name);
                }
            }
        }
    }

    /// <summary>Maps tags to components. Their names only differ in case and underscores.</summary>
    private static Dictionary<EntityTag, FieldDescriptor> FindComponents()
    {
        var components = ComponentSet.Descriptor.Fields.InDeclarationOrder().ToDictionary(field => field.Name.Replace("_", ""));
        return Enum.GetValues<EntityTag>()
            .Where(tag => components.ContainsKey(tag.ToString().ToLowerInvariant()))
            .ToDictionary(tag => tag, tag => components[tag.ToString().ToLowerInvariant()]);
    }
}
