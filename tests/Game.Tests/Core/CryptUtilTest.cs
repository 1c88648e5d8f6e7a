/*
 * Checks that CryptUtil turns text into the expected bytes, that a second instance with the same
 * password and salt can read them, and that incomplete data is refused.
 */
using System.Security.Cryptography;

namespace Studio.Game.Tests;

public class CryptUtilTest
{
    private const string Salt = "7a19e3c40bd25f86a1c07e3b94";

    [Fact]
    public void Saves_are_encrypted_in_the_same_format_as_in_earlier_builds()
    {
        using var cipher = new CryptUtil("0123456789abcdef0123456789abcdef", Salt);
        // Changing the key derivation, mode or padding would change these bytes, and saves already
        // on a device could no longer be read.
        Assert.Equal("3E6187A107702B7124943233C319F6569F0079CFB90DC0B5642450C1AA4C298C", Convert.ToHexString(cipher.Encrypt("{\"id\":\"7\"}")));
    }

    /// <summary>
    /// The lengths match two bytes per UTF-16 unit plus padding: "12345678" takes 16 bytes, which
    /// fills a block, so padding adds another and makes 32. Empty text gives no bytes at all.
    /// </summary>
    [Theory]
    [InlineData("", 0)]
    [InlineData("x", 16)]
    [InlineData("12345678", 32)]
    [InlineData("Müller 🎲🎲", 32)]
    public void Encrypted_text_fills_whole_blocks_and_decrypts_to_the_original(string text, int length)
    {
        using var cipher = new CryptUtil("secret", Salt);
        using var reader = new CryptUtil("secret", Salt);
        byte[] bytes = cipher.Encrypt(text);

        Assert.Equal(length, bytes.Length);
        Assert.Equal(text, reader.Decrypt(bytes));
    }

    [Fact]
    public void Decrypting_a_damaged_save_throws_an_exception()
    {
        using var cipher = new CryptUtil("secret", Salt);
        // Without its last byte, the data is no longer a whole number of blocks.
        Assert.Throws<CryptographicException>(() => cipher.Decrypt(cipher.Encrypt("12345678")[..^1]));
    }
}
