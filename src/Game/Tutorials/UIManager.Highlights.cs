/*
 * Keeps a two-level registry, from highlight key to unique ID to element, that tutorials query by
 * key. Elements add themselves and are removed again as they come and go. Registration assigns the
 * ID that removal needs, so an element must keep its key and ID in between.
 */
namespace Studio.Game;

// Manages the parts of the screen that tutorials can point at.
public sealed partial class UIManager
{
    /// <summary>The elements of each name, by their unique ids.</summary>
    public Dictionary<string, Dictionary<string, UXHighlightableElement>> HighlightableElements { get; } = [];

    public void RegisterHighlightableElement(UXHighlightableElement highlightable)
    {
        string key = highlightable.HighlightKey;
        if (key.Length == 0)
        {
            _log.Error("No highlight key was provided");
            return;
        }

        if (!HighlightableElements.TryGetValue(key, out var elements))
        {
            HighlightableElements[key] = elements = [];
        }

        // A fresh ID lets elements with the same key coexist. Registering twice without
        // unregistering would leave the first entry behind.
        highlightable.UniqueID = Guid.NewGuid().ToString();
        elements[highlightable.UniqueID] = highlightable;
        // Only the newcomer's flag is checked, and a duplicate is logged but stays registered.
        if (highlightable.DupeIsError && elements.Count > 1)
        {
            _log.Error($"Duplicate highlightable element {key}");
        }
    }

    public void UnregisterHighlightableElement(UXHighlightableElement highlightable)
    {
        if (highlightable.HighlightKey.Length == 0)
        {
            _log.Error("No highlight key was provided");
        }
        else if (highlightable.UniqueID.Length == 0)
        {
            _log.Error("Highlightable element had no unique ID provided");
        }
        else
        {
            HighlightableElements.GetValueOrDefault(highlightable.HighlightKey)?.Remove(highlightable.UniqueID);
        }
    }

    public List<UXHighlightableElement> GetHighlightableElements(string key, bool errorOnMissing)
    {
        // Copied to a new list, so later registrations don't disturb a caller's loop.
        List<UXHighlightableElement> found = [.. HighlightableElements.GetValueOrDefault(key)?.Values ?? Enumerable.Empty<UXHighlightableElement>()];
        if (found.Count == 0 && errorOnMissing)
        {
            _log.Error($"Couldn't find any highlightable elements by key {key}");
        }

        return found;
    }
}
