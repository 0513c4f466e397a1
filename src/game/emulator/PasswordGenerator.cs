/*
 * Builds a password one character at a time, first drawing one of the switched-on character
 * classes and then a character from it.
 */
using System.Security.Cryptography;
using System.Text;

namespace Haulvane.Game.Emulator;

/// <summary>Passwords from the system's secure random source.</summary>
public sealed class PasswordGenerator(bool useLower = true, bool useUpper = true, bool useDigits = true, bool usePunctuation = true)
{
    private const string LOWER = "abcdefghijklmnopqrstuvwxyz", UPPER = "ABCDEFGHIJKLMNOPQRSTUVWXYZ", DIGITS = "0123456789", PUNCTUATION = "!@#$%&*()_+-=[]|,./?><";

    public string generate(int length)
    {
        string[] classes = [.. new[] { (useLower, LOWER), (useUpper, UPPER), (useDigits, DIGITS), (usePunctuation, PUNCTUATION) }.Where(c => c.Item1).Select(c => c.Item2)];
        var password = new StringBuilder();
        while (password.Length < length)
        {
            // Classes are equally likely whatever their size: with all four on, a given digit has
            // a chance of 1/4 × 1/10, a given lower-case letter 1/4 × 1/26. At least one class
            // must be on, since GetInt32 rejects an upper bound of zero.
            var characters = classes[RandomNumberGenerator.GetInt32(classes.Length)];
            password.Append(characters[RandomNumberGenerator.GetInt32(characters.Length)]);
        }
        return password.ToString();
    }
}
