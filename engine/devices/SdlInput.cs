using System.Numerics;
using SDL;

namespace Zerin.Engine;

/// <summary>Turns what the window reports into facts for the game, in pixels of the virtual screen.</summary>
internal sealed class SdlInput
{
    private const byte LeftButton = 1;

    public void Take(in SDL_Event next, InputState input, Vector2 density, (int Width, int Height) pixelSize)
    {
        switch (next.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
                Application.Quit();
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                input.AddMove(ToScreen(new Vector2(next.motion.x, next.motion.y) * density));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when next.button.button == LeftButton:
                input.AddPress(ToScreen(new Vector2(next.button.x, next.button.y) * density));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when next.button.button == LeftButton:
                input.AddRelease(ToScreen(new Vector2(next.button.x, next.button.y) * density));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                input.AddWheel(new(next.wheel.x, next.wheel.y));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE:
                input.AddLeave();
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN or SDL_EventType.SDL_EVENT_FINGER_MOTION or
                SDL_EventType.SDL_EVENT_FINGER_UP or SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                TakeFinger(next, input, new(pixelSize.Width, pixelSize.Height));
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP:
                if (Find(next.key) is { } key)
                {
                    input.AddKey(key, next.Type == SDL_EventType.SDL_EVENT_KEY_DOWN);
                }

                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                input.AddText(next.text.GetText() ?? "");
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                input.AddComposition(next.edit.GetText() ?? "");
                break;
            case SDL_EventType.SDL_EVENT_AUDIO_DEVICE_REMOVED when !next.adevice.recording:
                Game.Current.Sounds.AskForDevice();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                input.AddFocus(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                input.AddFocus(false);
                break;
        }
    }

    private static void TakeFinger(in SDL_Event next, InputState input, Vector2 size)
    {
        // The number that stands for the mouse stays free.
        var finger = (long)next.tfinger.fingerID + 1;
        var place = ToScreen(new Vector2(next.tfinger.x, next.tfinger.y) * size);
        switch (next.Type)
        {
            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
                input.AddPress(place, finger);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
                input.AddMove(place, finger);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                input.AddCancel(finger);
                break;
            default:
                input.AddRelease(place, finger);
                break;
        }
    }

    private static Vector2 ToScreen(Vector2 pixels) => Game.Current.Pictures.ToScreen(pixels);

    private static Key? Find(in SDL_KeyboardEvent stroke) => stroke.key switch
    {
        SDL_Keycode.SDLK_V when (stroke.mod & (SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_GUI)) != 0 => Key.Paste,
        SDL_Keycode.SDLK_ESCAPE => Key.Escape,
        SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER => Key.Enter,
        SDL_Keycode.SDLK_SPACE => Key.Space,
        SDL_Keycode.SDLK_TAB => Key.Tab,
        SDL_Keycode.SDLK_BACKSPACE => Key.Backspace,
        SDL_Keycode.SDLK_DELETE => Key.Delete,
        SDL_Keycode.SDLK_LEFT => Key.Left,
        SDL_Keycode.SDLK_RIGHT => Key.Right,
        SDL_Keycode.SDLK_UP => Key.Up,
        SDL_Keycode.SDLK_DOWN => Key.Down,
        SDL_Keycode.SDLK_HOME => Key.Home,
        SDL_Keycode.SDLK_END => Key.End,
        _ => null,
    };
}
