#!/usr/bin/env -S dotnet run
#:project ../../engine/Zerin.Engine.csproj
#:property PublishAot=false

// Draws the video that the game opens with: the name jumps in, letter by letter, and its hero looks over it.
// dotnet run content/tools/draw-logo.cs -- FONT.woff CHARACTER.svg JINGLE.ogg app/shipped/logo.mp4

using System.Diagnostics;
using Zerin.Engine;

const int Width = 1280;
const int Height = 720;
const int PicturesASecond = 30;
const float Seconds = 1; // A child waits for its game.

if (args is not [var font, var character, var jingle, var video])
{
    Console.Error.WriteLine("Usage: draw-logo.cs FONT.woff CHARACTER.svg JINGLE.ogg VIDEO.mp4");
    return 1;
}

using var game = new GameDriver(width: Width, height: Height);
var letters = Font.Read("title", File.ReadAllBytes(font)) ?? throw new InvalidDataException($"{font} is no font.");
var hero = Sprite.FromSvg(File.ReadAllText(character)) ?? throw new InvalidDataException($"{character} is no drawing.");
Scene.Register("Logo", () => Build(letters, hero));
Scene.Load("Logo");
game.Step(2);

var encoder = Process.Start(new ProcessStartInfo("ffmpeg",
[
    "-loglevel", "error", "-y",
    "-f", "image2pipe", "-framerate", $"{PicturesASecond}", "-c:v", "png", "-i", "-", "-i", jingle,
    "-t", $"{Seconds}", "-c:v", "libx264", "-preset", "veryslow", "-crf", "26", "-pix_fmt", "yuv420p",
    "-c:a", "aac", "-b:a", "96k", "-af", $"afade=out:st={Seconds - 0.15f}:d=0.15", "-movflags", "+faststart", video,
])
{
    RedirectStandardInput = true,
})!; // A new process always comes back.
for (var i = 0; i < Seconds * PicturesASecond; i++)
{
    encoder.StandardInput.BaseStream.Write(game.Picture());
    game.Step(60 / PicturesASecond);
}

encoder.StandardInput.Close();
encoder.WaitForExit();
return encoder.ExitCode;

static IEnumerable<Node> Build(Font font, Sprite hero)
{
    Colour[] colours = [Colour.Hex("#2CC46B"), Colour.Hex("#FFC93C"), Colour.Hex("#FF7466"), Colour.Hex("#2F9BEF")];
    var canvas = new UiNode("Canvas", new Canvas())
    {
        Children = { new UiNode("Sky", new Image { Sprite = Sprite.Draw(64, 1080, DrawSky), KeepsAspect = false }) { Anchors = Anchors.Fill, Size = default } },
    };

    var character = new UiNode("Hero", new Image { Sprite = hero }) { At = new(-20, -620), Size = new(480, 540) };
    var window = new UiNode("Window", new Clip()) { At = new(0, 160), Size = new(900, 700), Children = { character } };
    canvas.Children.Add(window);
    float[] places = [-330, -150, 30, 275];
    for (var i = 0; i < colours.Length; i++)
    {
        var letter = new UiNode("Letter") { At = new(places[i], -150), Size = new(400, 560), Scale = new(0.001f, 0.001f) };
        letter.Children.Add(new UiNode("Lip", TextOf(i, font, Colour.Hex("#2B2F5E").WithAlpha(0.16f))) { At = new(0, -16), Size = letter.Size });
        letter.Children.Add(new UiNode("Face", TextOf(i, font, colours[i])) { Size = letter.Size });
        canvas.Children.Add(letter);
        letter.ScaleTo(1, 0.3f).Eased(Ease.BackOut).After(0.09f * i);
    }

    character.SlideYTo(40, 0.32f).Eased(Ease.BackOut).After(0.36f);
    yield return canvas;
}

static Label TextOf(int letter, Font font, Colour colour) =>
    new() { Text = "Kivo"[letter].ToString(), Font = font, FontSize = 460, Colour = colour, Wraps = false };

static void DrawSky(IPen pen) => pen.Fill(
    Outline.Box(new(0, 0, 64, 1080)), Ink.Down(0, 1080, Colour.Hex("#BDE7FB"), Colour.Hex("#FFF6E6")));
