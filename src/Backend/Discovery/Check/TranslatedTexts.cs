using System.Text.Json;

namespace Studio.Backend;

/// <summary>Texts by their languages and names. Every language has the same names as English: any other is misspelt, or not translated yet.</summary>
internal sealed class TranslatedTexts<T> : Dictionary<GameFiles.Language, Dictionary<string, T>>, ICheckedRecord
{
    public void Check()
    {
        var english = this.GetValueOrDefault(new("en")) ?? [];
        foreach (var (language, texts) in this)
        {
            if (texts.Keys.Except(english.Keys).FirstOrDefault() is { } unknown)
            {
                throw new JsonException($"There is no English text {unknown}", $"{language.Name}.{unknown}", null, null);
            }

            if (english.Keys.Except(texts.Keys).FirstOrDefault() is { } missing)
            {
                throw new JsonException($"The text {missing} isn't translated", language.Name, null, null);
            }
        }
    }
}
