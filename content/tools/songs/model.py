"""Runs neural models with the library that the game itself hears with. `dotnet restore` has brought it."""

import ctypes
import os
import platform
from pathlib import Path

import numpy as np

API_VERSION = 17
# Places in the library's table of functions. They never change.
ERROR_TEXT, ENVIRONMENT, SESSION, RUN, OPTIONS, THREADS = 2, 3, 7, 9, 10, 24
OUTPUT_COUNT, OUTPUT_NAME, TENSOR, DATA = 31, 37, 49, 51
DIMENSION_COUNT, DIMENSIONS, SHAPE, MEMORY, ALLOCATOR, FREE_VALUE, FREE_SHAPE = 61, 62, 65, 69, 78, 96, 99
NUMBER_TYPES = {np.dtype(np.float32): 1, np.dtype(np.int64): 7}


def find_library():
    packages = Path(os.environ.get("NUGET_PACKAGES", Path.home() / ".nuget/packages")) / "microsoft.ml.onnxruntime"
    kind = {"Linux": ("linux", ".so"), "Darwin": ("osx", ".dylib"), "Windows": ("win", ".dll")}[platform.system()]
    processor = "arm64" if platform.machine().lower() in ("arm64", "aarch64") else "x64"
    found = sorted(packages.glob(f"*/runtimes/{kind[0]}-{processor}/native/*onnxruntime{kind[1]}"))
    if not found:
        raise SystemExit(f"{packages} has no library for this computer; `dotnet restore` in the project's folder brings it.")
    return ctypes.CDLL(str(found[-1]))


class Base(ctypes.Structure):
    _fields_ = [("table", ctypes.CFUNCTYPE(ctypes.POINTER(ctypes.c_void_p), ctypes.c_uint32)), ("version", ctypes.c_void_p)]


library = find_library()
library.OrtGetApiBase.restype = ctypes.POINTER(Base)
functions = library.OrtGetApiBase().contents.table(API_VERSION)


def call(number, *arguments):
    """What isn't given as a ctypes value is a pointer."""
    given = [argument if isinstance(argument, (ctypes._SimpleCData, ctypes.Array)) or hasattr(argument, "_obj") else ctypes.c_void_p(argument)
             for argument in arguments]
    fault = ctypes.CFUNCTYPE(ctypes.c_void_p)(functions[number])(*given)
    if fault:
        raise RuntimeError(ctypes.CFUNCTYPE(ctypes.c_char_p, ctypes.c_void_p)(functions[ERROR_TEXT])(fault).decode())


def ask(number, *arguments):
    """For functions whose last argument takes a pointer as the answer."""
    answer = ctypes.c_void_p()
    call(number, *arguments, ctypes.byref(answer))
    return answer.value


def free(number, value):
    ctypes.CFUNCTYPE(None, ctypes.c_void_p)(functions[number])(value)


environment = ask(ENVIRONMENT, ctypes.c_int(3), ctypes.c_char_p(b"songs"))
memory = ask(MEMORY, ctypes.c_int(1), ctypes.c_int(0))


class Model:
    def __init__(self, file, threads=1):
        options = ask(OPTIONS)
        call(THREADS, options, ctypes.c_int(threads))
        path = str(file) if os.name == "nt" else os.fsencode(file)
        self.session = ask(SESSION, environment, (ctypes.c_wchar_p if os.name == "nt" else ctypes.c_char_p)(path), options)
        count = ctypes.c_size_t()
        call(OUTPUT_COUNT, self.session, ctypes.byref(count))
        allocator = ask(ALLOCATOR)
        self.outputs = [ctypes.string_at(ask(OUTPUT_NAME, self.session, ctypes.c_size_t(i), allocator)) for i in range(count.value)]

    def run(self, **given):
        """All outputs of the model, in its order."""
        arrays = [np.ascontiguousarray(value) for value in given.values()]
        tensors = (ctypes.c_void_p * len(arrays))(*(
            ask(TENSOR, memory, array.ctypes.data, ctypes.c_size_t(array.nbytes), (ctypes.c_int64 * array.ndim)(*array.shape),
                ctypes.c_size_t(array.ndim), ctypes.c_int(NUMBER_TYPES[array.dtype])) for array in arrays))
        results = (ctypes.c_void_p * len(self.outputs))()
        names = (ctypes.c_char_p * len(arrays))(*(name.encode() for name in given))
        call(RUN, self.session, None, names, tensors, ctypes.c_size_t(len(arrays)), (ctypes.c_char_p * len(self.outputs))(*self.outputs),
             ctypes.c_size_t(len(self.outputs)), results)
        answers = [self.copy(result) for result in results]
        for value in (*tensors, *results):
            free(FREE_VALUE, value)
        return answers

    @staticmethod
    def copy(result):
        shape = ask(SHAPE, result)
        count = ctypes.c_size_t()
        call(DIMENSION_COUNT, shape, ctypes.byref(count))
        sizes = (ctypes.c_int64 * count.value)()
        call(DIMENSIONS, shape, sizes, count)
        free(FREE_SHAPE, shape)
        data = ctypes.cast(ask(DATA, result), ctypes.POINTER(ctypes.c_float))
        return np.ctypeslib.as_array(data, (int(np.prod(sizes)),)).reshape(tuple(sizes)).copy()
