/*
 * Turns the XML of one clip into a Clip and keeps no state between calls. Read takes the element's
 * attributes first and its children second; ReadTrack splits a track at its commas, and ReadKey
 * splits each key at its spaces. Text that doesn't fit ends the whole clip with a FormatException,
 * which ClipLibrary logs before it goes on to the next element.
 */
using System.Globalization;
using System.Numerics;
using System.Xml.Linq;

namespace Studio.Engine;

/// <summary>
/// Reads clips as they are written in layouts: <c>&lt;Clip name="open"&gt;&lt;Part name="Lid" turn="0 0, 0.4 70 out-back"/&gt;…</c>.
/// A track lists its keys as time, value and easing.
/// </summary>
internal static class ClipReader
{
    /// <summary>Reads a clip. Throws with a message for its author.</summary>
    public static Clip Read(XElement element)
    {
        var tracks = new List<ClipTrack>();
        var events = new List<ClipEvent>();
        string name = "";
        float? length = null;
        string? next = null;
        bool loops = false;
        foreach (var attribute in element.Attributes())
        {
            switch (attribute.Name.LocalName)
            {
                case "name":
                    name = attribute.Value;
                    break;
                case "length":
                    length = Number(attribute.Value);
                    break;
                case "next":
                    next = attribute.Value;
                    break;
                case "loop":
                    loops = attribute.Value == "true";
                    break;
                default:
                    // Other attributes are tracks for the player's own object, hence the null
                    // part. A misspelt one fails in ReadTrack, whose message lists the properties.
                    tracks.Add(ReadTrack(null, attribute));
                    break;
            }
        }

        foreach (var child in element.Elements())
        {
            switch (child.Name.LocalName)
            {
                case "Part":
                    string part = Needed(child, "name");
                    tracks.AddRange(child.Attributes().Where(a => a.Name.LocalName != "name").Select(a => ReadTrack(part, a)));
                    break;
                case "Event":
                    events.Add(ReadEvent(child));
                    break;
                default:
                    throw new FormatException($"A clip can only contain <Part> and <Event>, not <{child.Name.LocalName}>");
            }
        }

        // The last key is the latest, because ReadTrack insists on ascending times. DefaultIfEmpty
        // yields 0 where there are no tracks or no events. With keys up to 0.4 and an event at 0.6
        // the clip lasts 0.6, but a written length wins, even a shorter one.
        float end = Math.Max(tracks.Select(t => t.Keys[^1].Time).DefaultIfEmpty().Max(), events.Select(e => e.Time).DefaultIfEmpty().Max());
        return new Clip(name, length ?? end, tracks, [.. events.OrderBy(e => e.Time)]) { Next = next, Loops = loops };
    }

    private static ClipEvent ReadEvent(XElement element)
    {
        string call = Needed(element, "call");
        int open = call.IndexOf('(');
        // "Play(ding)" becomes the method Play with the argument ding, "Play()" has an empty
        // argument, and "Play" has null.
        return open > 0 && call.EndsWith(')')
            ? new ClipEvent(Number(Needed(element, "at")), call[..open], call[(open + 1)..^1])
            : new ClipEvent(Number(Needed(element, "at")), call);
    }

    private static ClipTrack ReadTrack(string? part, XAttribute attribute)
    {
        string name = attribute.Name.LocalName;
        if (!Enum.TryParse(name, true, out ClipProperty property))
        {
            throw new FormatException($"'{name}' is not one of {string.Join(", ", Enum.GetNames<ClipProperty>()).ToLowerInvariant()}");
        }

        // Even an empty attribute splits into one text, which ReadKey rejects, so a finished track
        // has at least one key. Keys[^1] relies on that.
        ClipKey[] keys = [.. attribute.Value.Split(',').Select(text => ReadKey(text, property))];
        for (int i = 1; i < keys.Length; i++)
        {
            // Equal times are refused too, since ClipTrack.At divides by the difference between
            // neighbouring keys.
            if (keys[i].Time <= keys[i - 1].Time)
            {
                throw new FormatException($"{name}: the times must be in ascending order; see '{attribute.Value.Split(',')[i].Trim()}'");
            }
        }

        return new ClipTrack(part, property, keys);
    }

    private static ClipKey ReadKey(string text, ClipProperty property)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries).ToList();
        var ease = Easing.Default;
        // With only two words the second must be the value, so the "true" in "0 true" isn't taken
        // for an easing. Without hyphens and regardless of case, "out-quad" matches OutQuad.
        if (words.Count > 2 && char.IsLetter(words[^1][0]))
        {
            if (!Enum.TryParse(words[^1].Replace("-", ""), true, out ease))
            {
                throw new FormatException($"'{words[^1]}' is not an easing");
            }

            words.RemoveAt(words.Count - 1);
        }

        if (words.Count < 2 || words.Count > 4)
        {
            throw new FormatException($"'{text.Trim()}' is not a valid key; write a time, a value and optionally an easing");
        }

        float[] n = [.. words.Skip(1).Select(word => word switch { "true" => 1, "false" => 0, _ => Number(word) })];
        // A single number turns about z or scales x and y alike, so "0.4 70" on a turn gives (0,
        // 0, 70). A missing z is 1 for a scale, which is a factor, and otherwise 0.
        var value = (property, n.Length) switch
        {
            (ClipProperty.Turn, 1) => new Vector3(0, 0, n[0]),
            (ClipProperty.Scale, 1) => new Vector3(n[0], n[0], 1),
            (_, 1) => new Vector3(n[0], 0, 0),
            (_, 2) => new Vector3(n[0], n[1], property == ClipProperty.Scale ? 1 : 0),
            _ => new Vector3(n[0], n[1], n[2]),
        };
        return new ClipKey(Number(words[0]), value, ease);
    }

    private static string Needed(XElement element, string attribute) =>
        (string?)element.Attribute(attribute) ?? throw new FormatException($"<{element.Name.LocalName}> needs '{attribute}'");

    /// <summary>
    /// The invariant culture makes "0.5" read the same under every system language.
    /// </summary>
    private static float Number(string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out float number) ? number : throw new FormatException($"'{text}' is not a number");
}
