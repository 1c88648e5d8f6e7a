using System.Text.Json;

namespace Studio.Backend;

/// <summary>
/// Texts by language and name. Each language must have the same names as English. Any other name is misspelt, and a missing one hasn't been
/// translated yet.
/// </summary>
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
