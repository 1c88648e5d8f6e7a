/*
 * Copies the text in one pass, adding line breaks, indentation and spaces only outside strings;
 * surplus closing brackets throw, but the JSON isn't validated otherwise.
 */
using System.Text;

namespace Studio.Game;

/// <summary>Formats compact JSON for reading.</summary>
public static class JsonHelper
{
    private const string INDENT_STRING = "    ";

    public static string FormatJson(string text)
    {
        var result = new StringBuilder();
        int level = 0;
        bool quoted = false;
        bool escaped = false;
        foreach (char c in text)
        {
            if (!quoted && c is '}' or ']')
            {
                StartLine(--level);
            }

            result.Append(c);
            if (c == '"' && !escaped)
            {
                quoted = !quoted;
            }

            // A backslash that is itself escaped doesn't escape the next character, so in "a\\"
            // the last quote still ends the string.
            escaped = c == '\\' && !escaped;
            if (quoted)
            {
                continue;
            }

            switch (c)
            {
                case '{' or '[':
                    StartLine(++level);
                    break;
                case ',':
                    StartLine(level);
                    break;
                case ':':
                    result.Append(' ');
                    break;
            }
        }

        return result.ToString();

        void StartLine(int indent)
        {
            if (indent < 0)
            {
                throw new ArgumentException("The text has more closing than opening brackets.", nameof(text));
            }

            // The length is read after the line break is appended, so the indentation follows it:
            // level 2 adds eight spaces.
            result.Append('\n').Insert(result.Length, INDENT_STRING, indent);
        }
    }
}
