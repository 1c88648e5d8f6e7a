namespace Studio.Game;

/// <summary>Helps authors of layouts to create keys for their texts.</summary>
public sealed partial class TextLabelLocalizer
{
    public void SuggestTextLabelIfUnset() => TextLabel ??= GetComponent<TextLabel>();

    /// <summary>Derives the key from the names of the screen and the label.</summary>
    public void SuggestLocKeyIfUnset(bool force)
    {
        if ((force || LocKey.Length == 0) && SceneObject.Name.Length > 0 && TextLabel is not null)
        {
            LocKey = $"{UIUtils.GetPenultimateRootGameObject(SceneObject).Name}_{SceneObject.Name}".ToLowerInvariant();
        }
    }

    /// <summary>Adds the label's text to its sheet under the key. Returns a message about the result.</summary>
    public string CreateLoc()
    {
        if (LocKey.Length == 0)
        {
            return "FAIL: Loc key empty";
        }

        if (TextLabel is not { } label)
        {
            return "FAIL: Missing textLabel";
        }

        if (label.Text.Length == 0)
        {
            return "FAIL: TextLabel text empty";
        }

        if (Loc.HasKey(LocSheet, LocKey))
        {
            string known = Loc.alize(LocSheet, LocKey);
            return known == label.Text
                ? "SUCCESS: locSheet / locKey already exists with the same text"
                : "FAIL: locSheet / locKey already exists with different text: " + known;
        }

        if (!Loc.CreateKey(LocSheet, LocKey, label.Text, out string formattedKey))
        {
            return "FAIL: Loc.CreateKey failed";
        }

        if (formattedKey == LocKey)
        {
            return "SUCCESS: loc key added";
        }

        LocKey = formattedKey;
        return "SUCCESS: loc key added - key formatted to " + formattedKey;
    }
}
