/*
 * Turns Record and Clip elements into data of components that are already attached: BuildElement
 * calls these methods from its loop over the child elements, after it has applied the attributes.
 * References to parts are postponed with scope.Later, since the parts may be declared further
 * down, while method calls are resolved at once against the classes around the element. Mistakes
 * go to the problem list, and the build goes on.
 */
using System.Collections;
using System.Xml.Linq;

namespace Studio.Engine;

/// <summary>Reads the elements that aren't objects: records and clips of a component.</summary>
internal sealed partial class LayoutBuilder
{
    /// <summary>
    /// Adds a plain record to a list of one of the parent's components: `&lt;Record in="States" name="on"/&gt;`. Records can be nested.
    /// </summary>
    private void ReadRecord(XElement element, IReadOnlyList<object> holders, LayoutScope scope)
    {
        string list = (string?)element.Attribute("in") ?? "";
        // The last component with such a member wins, which is the element's own class if it has
        // the list.
        object? holder = holders.LastOrDefault(h => MemberSetter.Of(h.GetType()).TypeOf(list) is not null);
        if (holder is null || MemberSetter.Of(holder.GetType()).Get(holder, list) is not IList records || !records.GetType().IsGenericType)
        {
            Report(element, $"No component around this record has a list '{list}'");
            return;
        }

        if (Activator.CreateInstance(records.GetType().GetGenericArguments()[0]) is not ITemplateRecord record)
        {
            Report(element, $"The items of '{list}' must implement {nameof(ITemplateRecord)}; otherwise copies of the layout would share them");
            return;
        }

        // Added before its attributes are read, so a mistake in one of them still leaves the
        // record in the list.
        records.Add(record);
        var setter = MemberSetter.Of(record.GetType());
        foreach (var attribute in element.Attributes().Where(a => a.Name.LocalName != "in"))
        {
            string name = attribute.Name.LocalName;
            var type = setter.TypeOf(name);
            if (type is null)
            {
                Report(attribute, $"{record.GetType().Name} has no member '{name}'");
            }
            else if (LayoutScope.HoldsParts(type))
            {
                // Has its own Try because it runs later, and the mistake should still be reported
                // at this attribute.
                scope.Later(() => Try(attribute, () => setter.Set(record, name, scope.Resolve(attribute.Value, type))));
            }
            else
            {
                Try(attribute, () => setter.Set(record, name, type == typeof(LayoutCall) ? ReadCall(attribute.Value, scope) : _reader.Read(attribute.Value, type)));
            }
        }

        foreach (var inner in element.Elements())
        {
            // The new record is the only holder, so an inner record's list is looked up in it and
            // not in the component.
            ReadRecord(inner, [record], scope);
        }
    }

    /// <summary>Adds a clip to the parent's player. Its parts and calls are checked when everything is built.</summary>
    private void ReadClip(XElement element, SceneObject node, LayoutScope scope) => Try(element, () =>
    {
        var clip = ClipReader.Read(element);
        if (node.Components.OfType<ClipPlayer>().FirstOrDefault() is not { } player)
        {
            node.AttachDormant(player = new ClipPlayer());
        }

        player.Add(clip);
        foreach (var call in clip.Events)
        {
            // The result is dropped: this only checks that a class around the element has the
            // method and that the argument fits.
            ReadCall(call.Argument is null ? call.Method : $"{call.Method}({call.Argument})", scope);
        }

        scope.Later(() => Try(element, () =>
        {
            if (clip.Tracks.FirstOrDefault(track => track.Part is not null && node.Find(track.Part) is null) is { } lost)
            {
                throw new LayoutException($"The clip '{clip.Name}' animates '{lost.Part}', which doesn't exist");
            }
        }));
    });
}
